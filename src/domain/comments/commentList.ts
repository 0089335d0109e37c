import { keepSame } from '@/core/values/edits';

import { type Comment, type CommentTarget, getCommentKey, isOptimisticComment } from './comment';

export function findMatchingOptimisticComment(
  comments: readonly Comment[],
  incoming: Comment,
): Comment | undefined {
  const saysTheSame = (row: Comment) =>
    incoming.clientMutationId
      ? row.clientMutationId === incoming.clientMutationId
      : Boolean(row.mediaUrl && row.mediaUrl === incoming.mediaUrl) ||
        Boolean(row.body.trim() && row.body.trim() === incoming.body.trim());

  return comments.find(
    (row) =>
      isOptimisticComment(row) &&
      row.userId === incoming.userId &&
      getCommentKey(row) === getCommentKey(incoming) &&
      row.parentCommentId === incoming.parentCommentId &&
      saysTheSame(row),
  );
}

/** Unconfirmed comments come last, whatever the device's clock says. */
export function selectCommentsForContent(comments: readonly Comment[], target: CommentTarget): Comment[] {
  return comments
    .filter(
      ({ contentType, contentId }) => contentType === target.contentType && contentId === target.contentId,
    )
    .sort(
      (a, b) =>
        Number(isOptimisticComment(a)) - Number(isOptimisticComment(b)) ||
        Date.parse(a.createdAt) - Date.parse(b.createdAt),
    );
}

/**
 * Replaces an item's comments with a newly loaded page. Two kinds of comments stay, because the page may lack them:
 * - comments that the backend hasn't confirmed yet
 * - comments that arrived while the page was loading. Their ids aren't in `heldBefore`.
 */
export function mergeCommentPage(
  comments: readonly Comment[],
  key: string,
  page: readonly Comment[],
  heldBefore: ReadonlySet<string>,
): Comment[] {
  const isOnPage = (row: Comment) =>
    page.some(
      ({ id, clientMutationId }) =>
        id === row.id || (clientMutationId !== null && clientMutationId === row.clientMutationId),
    );
  const kept = comments.filter(
    (row) =>
      getCommentKey(row) !== key || ((isOptimisticComment(row) || !heldBefore.has(row.id)) && !isOnPage(row)),
  );
  const held = new Map(comments.map((row) => [row.id, row]));
  return [...kept, ...page.map((row) => keepSame(held.get(row.id), row))];
}

/** The confirmed row may lack the author's details. */
export function confirmComment(
  comments: readonly Comment[],
  optimistic: Comment,
  confirmed: Comment,
): Comment[] {
  const { authorDisplayName, authorUsername, authorAvatarUrl, authorIsVerified } = optimistic;
  const merged = { authorDisplayName, authorUsername, authorAvatarUrl, authorIsVerified, ...confirmed };
  return comments.map((row) => (row.id === optimistic.id ? merged : row));
}
