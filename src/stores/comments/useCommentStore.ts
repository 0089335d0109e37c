/*
 * Holds the comments of all threads in one flat list and shows a new comment before the backend
 * has answered. A comment that is being sent can be confirmed by its own response, by the live
 * feed or by a page read, so each of these paths looks for the optimistic row before it adds
 * another. Changes to loaded comments go through save, which filters out deleted rows and updates
 * the device's copy as well as the state. The methods that wait for the network capture the
 * account first and leave the list alone if the account has changed by the time the answer
 * arrives.
 */
import { create } from 'zustand';

import { invalidateEventSocialCaches } from '@/core/cache/invalidation';
import { captureAccount, currentSessionOwnerId } from '@/core/session/account';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import { createOwnedCopy } from '@/core/storage/ownedCopy';
import { uniqueBy } from '@/core/values/lists';
import { readRecord } from '@/core/values/read';
import {
  type Comment,
  type CommentTarget,
  type CreateCommentInput,
  getCommentKey,
  isOptimisticComment,
} from '@/domain/comments/comment';
import {
  confirmComment,
  findMatchingOptimisticComment,
  mergeCommentPage,
  selectCommentsForContent,
} from '@/domain/comments/commentList';
import { type CommentSendFailure, resolveCommentSendFailure } from '@/domain/comments/sendFailure';
import { discardCommentMedia } from '@/services/comments/commentMediaUpload';
import { fetchComments } from '@/services/comments/commentReads';
import { createComment, deleteComment } from '@/services/comments/commentWrites';
import { addShadowDelta, trackChange } from '@/stores/social/contentShadow';
import { useWithdrawalStore } from '@/stores/social/useWithdrawalStore';

import { buildOptimisticComment } from './optimisticComment';

const STORAGE_KEY = '@lumaroo/comments_v1';
const PAGE_SIZE = 50;
/**
 * Limits only the device's copy. The list in memory may grow beyond it.
 */
const MAX_STORED_COMMENTS = 500;

type ThreadStatus = {
  isRefreshing?: boolean;
  /** The reason of the last failed read, such as "offline" or "access_denied". */
  error?: string;
  /**
   * Inferred from a full page, so a thread with exactly 50 comments still reports older ones until
   * the next read comes back empty.
   */
  hasOlder?: boolean;
  isLoadingOlder?: boolean;
};

type CommentState = {
  comments: Comment[];
  statusByKey: Record<string, ThreadStatus>;
  hydrated: boolean;
  loadComments: () => Promise<void>;
  /** `includeOlderPages` also reloads the older pages that the member has already loaded. */
  refreshComments: (target: CommentTarget, options?: { includeOlderPages?: boolean }) => Promise<void>;
  loadOlderComments: (target: CommentTarget) => Promise<void>;
  /**
   * Resolves to null without calling onFailure if nobody is signed in, if the same comment is
   * still being sent, or if the account changes during the request.
   */
  addComment: (
    input: CreateCommentInput,
    onFailure?: (failure: CommentSendFailure) => void,
  ) => Promise<Comment | null>;
  upsertRealtimeComment: (comment: Comment) => void;
  /** For a comment that was deleted on another device or by a moderator. */
  dropRemovedComment: (commentId: string) => void;
  deleteComment: (commentId: string) => Promise<boolean>;
  getCommentsForContent: (target: CommentTarget) => Comment[];
  /** Reads the device's copy, which another tab may have changed since this tab read it. Changes nothing. */
  readCopy: () => Promise<{ comments: Comment[] }>;
  clearOnLogout: (ownerId?: string) => Promise<void>;
};

/**
 * Resetting hydrated lets loadComments read the device's copy again for the next account.
 */
const EMPTY = { comments: [], statusByKey: {}, hydrated: false };
/**
 * Holds the ticket of the newest refresh of each thread, so that a slower, earlier answer can't
 * overwrite a later one.
 */
const latestRefreshByKey = new Map<string, symbol>();
/** A read that started before the deletion may still return these comments. */
const deletedIds = new Set<string>();
const isDeleted = (comment: Comment) =>
  deletedIds.has(comment.id) || useWithdrawalStore.getState().isRemoved(comment);

/**
 * Checks only id and body, so the other fields of a stored comment are unverified. An empty list
 * passes.
 */
const isCommentList = (data: unknown): data is Comment[] =>
  Array.isArray(data) &&
  data.map(readRecord).every(({ id, body }) => typeof id === 'string' && typeof body === 'string');

const copy = createOwnedCopy<{ comments: Comment[] }>({
  feature: 'comment',
  fields: { comments: { key: STORAGE_KEY, isData: isCommentList, isOnlyHere: true } },
});

/**
 * Leaving out isUnanswered clears an earlier flag, because the undefined value overwrites it.
 * refreshComments relies on this.
 */
const markFailed = (comment: Comment, isUnanswered?: boolean): Comment => ({
  ...comment,
  delivery: 'failed',
  isUnanswered,
});

/** The backend counts a comment without text only once its photo has passed review, because others can't see it yet. */
function bumpCommentCountShadow(
  comment: CommentTarget & Partial<Pick<Comment, 'body' | 'mediaUrl'>>,
  step: 1 | -1,
): void {
  // Both directions use the same test, so a step of 1 and a later step of -1 for the same comment
  // cancel out. A body of spaces counts as no text.
  if (!comment.body?.trim() && !comment.mediaUrl) return;
  addShadowDelta(getCommentKey(comment), 'commentCountDelta', step);
  addShadowDelta(getCommentKey(comment), 'commentTally', step);
}

/**
 * Sends a comment again if its row was stored, but its photo wasn't sent to review yet. The list now shows the stored
 * row, which has no retry button.
 */
function finishInterruptedPhoto(attempt: Comment | undefined): void {
  // Calls the service directly instead of addComment, so no second optimistic row appears. An
  // attempt that is still sending is skipped, because its own request is handling the photo.
  if (attempt?.delivery === 'failed' && attempt.pendingMedia) void createComment(attempt);
}

function empty(): void {
  copy.reset();
  useCommentStore.setState(EMPTY);
}

export const useCommentStore = create<CommentState>((set, get) => {
  const find = (id: string) => get().comments.find((comment) => comment.id === id);
  const without = (id: string) => get().comments.filter((comment) => comment.id !== id);

  // Unconfirmed comments are stored wherever they stand, because the text of a failed one has to
  // survive a restart. Of the rest, only the last 500 positions are stored: with 620 rows, those
  // at index 120 to 619. Position decides, not date, which is why loadOlderComments puts its rows
  // in front.
  function save(rows: Comment[]) {
    const comments = rows.filter((comment) => !isDeleted(comment));
    set({ comments });
    const stored = comments.filter(
      (comment, index) => isOptimisticComment(comment) || index >= comments.length - MAX_STORED_COMMENTS,
    );
    copy.save({ comments: stored });
  }

  // Merges into the existing status, so a field that is left out keeps its value, while an
  // explicit undefined clears it.
  function setStatus(key: string, status: ThreadStatus) {
    set(({ statusByKey }) => ({
      statusByKey: { ...statusByKey, [key]: { ...statusByKey[key], ...status } },
    }));
  }

  // Callers treat the first of these rows as the oldest and use its createdAt as the boundary of a
  // page read.
  const confirmedRows = (target: CommentTarget) =>
    get()
      .getCommentsForContent(target)
      .filter((row) => !isOptimisticComment(row));

  return {
    ...EMPTY,

    getCommentsForContent: (target) => selectCommentsForContent(get().comments, target),

    async loadComments() {
      const account = captureAccount();
      const stored = await copy.read({ comments: [] });
      // hydrated is checked after the read, because a parallel call may have finished in the
      // meantime.
      if (!account.isCurrent() || get().hydrated) return;
      copy.reset(stored);

      // If the app closed while a comment was being sent, its response got lost.
      const restored = stored.comments.map((comment) =>
        comment.delivery === 'sending' ? markFailed(comment, true) : comment,
      );
      // Comments that arrived before the copy was read are kept, and each id appears once.
      set({ comments: uniqueBy([...get().comments, ...restored], ({ id }) => id), hydrated: true });
    },

    async refreshComments(target, { includeOlderPages = false } = {}) {
      const account = captureAccount();
      const key = getCommentKey(target);
      // Each Symbol is unique even for the same key, so two refreshes of one thread can be told
      // apart.
      const ticket = Symbol(key);
      const held = confirmedRows(target);
      // Collected before the read, because a page says nothing about a comment whose response got
      // lost after the read began. The later check compares objects, so a comment that was retried
      // in the meantime is left alone.
      const unanswered = get()
        .getCommentsForContent(target)
        .filter(({ isUnanswered }) => isUnanswered);
      // With 120 confirmed rows held, the read starts at the oldest of them and asks for 170,
      // which leaves room for 50 new ones. Without any held row, it falls back to a normal page of
      // 50.
      const since = includeOlderPages ? held[0]?.createdAt : undefined;
      const limit = since ? held.length + PAGE_SIZE : PAGE_SIZE;
      latestRefreshByKey.set(key, ticket);
      setStatus(key, { isRefreshing: true, error: undefined });

      const result = await fetchComments({ ...target, limit, since });
      // A superseded refresh also leaves the status alone, because isRefreshing now belongs to the
      // newer one.
      if (!account.isCurrent() || latestRefreshByKey.get(key) !== ticket) return;

      if (result.ok) {
        // Has to run before the merge, while the failed attempts and their pending photos are
        // still in the list.
        for (const row of result.data)
          finishInterruptedPhoto(findMatchingOptimisticComment(get().comments, row));
        // These ids date from before the read, so a row that the live feed added during it isn't
        // among them.
        const merged = mergeCommentPage(get().comments, key, result.data, new Set(held.map(({ id }) => id)));
        // The page would have replaced these comments if the backend had stored them.
        save(merged.map((row) => (unanswered.includes(row) ? markFailed(row) : row)));
        // A read that starts at the oldest held row can't show whether older ones exist, so the
        // earlier answer stands.
        const hadOlder = since !== undefined && get().statusByKey[key]?.hasOlder;
        return setStatus(key, { isRefreshing: false, hasOlder: hadOlder || result.data.length === limit });
      }
      const { code, message, recoverable } = result.error;
      // Only a final denial or a missing target empties the thread. After any other failure, such
      // as a lost connection, the held comments stay visible.
      const isClosed = !recoverable && (code === 'RLS_DENIED' || code === 'NOT_FOUND');
      if (isClosed) save(get().comments.filter((comment) => getCommentKey(comment) !== key));
      setStatus(key, { isRefreshing: false, error: message });
    },

    async loadOlderComments(target) {
      const account = captureAccount();
      const key = getCommentKey(target);
      const [oldest] = confirmedRows(target);
      // Without a confirmed row there is no boundary to read from, and a second call during a
      // running one would fetch the same page.
      if (!oldest || get().statusByKey[key]?.isLoadingOlder) return;
      setStatus(key, { isLoadingOlder: true, error: undefined });

      const result = await fetchComments({ ...target, limit: PAGE_SIZE, before: oldest.createdAt });
      if (!account.isCurrent()) return;
      if (!result.ok) return setStatus(key, { isLoadingOlder: false, error: result.error.message });

      save(uniqueBy([...result.data, ...get().comments], ({ id }) => id));
      setStatus(key, { isLoadingOlder: false, hasOlder: result.data.length === PAGE_SIZE });
    },

    async addComment(input, onFailure) {
      const account = captureAccount();
      const { userId } = account;
      if (!userId) return null;

      const optimistic = buildOptimisticComment(input, userId);
      const earlierAttempt = find(optimistic.id);
      // Stops a second tap from sending the same comment twice. A failed attempt passes and is
      // replaced by the new one at the end of the list.
      if (earlierAttempt?.delivery === 'sending') return null;
      bumpCommentCountShadow(input, 1);
      save([...without(optimistic.id), optimistic]);

      const result = await trackChange(
        getCommentKey(input),
        createComment({ ...input, clientMutationId: optimistic.clientMutationId }),
      );
      if (!account.isCurrent()) return null;

      if (result.ok) {
        invalidateEventSocialCaches(input.contentId);
        // If the live feed delivered the row first, only the optimistic one is removed. Otherwise
        // the comment would appear twice.
        save(
          find(result.data.id)
            ? without(optimistic.id)
            : confirmComment(get().comments, optimistic, result.data),
        );
        return result.data;
      }

      // The live feed may have confirmed the row although the response was lost.
      const delivered = confirmedRows(input).find(
        (row) => row.clientMutationId === optimistic.clientMutationId,
      );
      // With a pending photo, a stored row isn't enough, because the photo may not have reached
      // review. Such a comment goes on to the failure path, where it can be retried.
      if (delivered && !input.pendingMedia && result.error.code === 'NETWORK_ERROR') return delivered;

      const failure = resolveCommentSendFailure(result.error);
      // Only a first attempt can return to the composer. A refused retry stays in the list with its text until
      // discarded.
      const isKept = failure.retryable || earlierAttempt !== undefined;
      // If the failed attempt stays in the list, the delivered row has to go, or the comment would
      // be shown twice.
      const others = without(optimistic.id).filter((row) => !(isKept && row === delivered));
      bumpCommentCountShadow(input, -1);
      save(isKept ? [...others, markFailed(optimistic, failure.isUnanswered)] : others);
      onFailure?.(failure);
      // The comment being replied to has been deleted since it was read.
      if (failure.key === 'comments.sendFailure.reply') void get().refreshComments(input);
      return null;
    },

    upsertRealtimeComment(comment) {
      if (isDeleted(comment)) return;
      const known = find(comment.id);
      // A known comment changes only when its photo becomes visible. Other repeats are ignored, so
      // they can't raise the count again.
      if (known) {
        if (comment.mediaUrl && !known.mediaUrl) {
          // A comment with text was counted when it arrived. One without text is counted now that
          // its photo is there.
          if (!comment.body) bumpCommentCountShadow(comment, 1);
          save(get().comments.map((held) => (held === known ? comment : held)));
        }
        return;
      }

      const optimistic = findMatchingOptimisticComment(get().comments, comment);
      finishInterruptedPhoto(optimistic);
      // A sending attempt was already counted by addComment. A failed one was taken back, so it
      // counts again here: 1 on sending, -1 on failure, 1 on delivery, which leaves 1.
      if (optimistic?.delivery !== 'sending') {
        bumpCommentCountShadow(comment, 1);
        invalidateEventSocialCaches(comment.contentId);
      }
      save(optimistic ? confirmComment(get().comments, optimistic, comment) : [...get().comments, comment]);
    },

    dropRemovedComment(commentId) {
      const comment = find(commentId);
      // A repeated notice finds nothing here and so can't lower the count twice.
      if (!comment) return;
      deletedIds.add(commentId);
      bumpCommentCountShadow(comment, -1);
      invalidateEventSocialCaches(comment.contentId);
      save(without(commentId));
    },

    async deleteComment(commentId) {
      const account = captureAccount();
      const { userId } = account;
      const comment = find(commentId);
      if (!userId || comment?.delivery === 'sending') return false;

      save(without(commentId));
      // No count is changed here, because addComment took it back when the attempt failed.
      if (comment?.delivery === 'failed') {
        discardCommentMedia(comment.pendingMedia);
        // The comment may have been stored, and only the response got lost.
        const { clientMutationId } = comment;
        if (clientMutationId)
          void useWithdrawalStore.getState().withdraw({ type: 'comment', clientMutationId });
        return true;
      }

      if (comment) bumpCommentCountShadow(comment, -1);
      // Set before the request starts, so that neither a running read nor the live feed can bring
      // the comment back.
      deletedIds.add(commentId);
      const deletion = deleteComment(commentId);
      const result = await (comment ? trackChange(getCommentKey(comment), deletion) : deletion);
      // Has to come before the account check, because the set outlives an account change, and
      // before the save below, which would otherwise filter out the restored comment.
      if (!result.ok) deletedIds.delete(commentId);
      if (!account.isCurrent()) return false;
      if (!comment) return result.ok;

      if (result.ok) {
        invalidateEventSocialCaches(comment.contentId);
        return true;
      }
      bumpCommentCountShadow(comment, 1);
      save([...without(commentId), comment]);
      // A clear refusal ends here with the comment back in the list.
      if (result.error.code !== 'NOT_FOUND' && !result.error.isUnanswered) return false;

      // The comment may be deleted anyway: on another device, or by this request if its response was lost.
      await get().refreshComments(comment);
      return !find(commentId);
    },

    readCopy: () => copy.read({ comments: [] }),

    async clearOnLogout(ownerId) {
      const owner = ownerId ?? currentSessionOwnerId();
      // The memory is emptied only if it belongs to that owner. If another account has already
      // signed in, only the former owner's copy is cleared.
      if (owner === currentSessionOwnerId()) empty();
      await copy.clear(owner);
    },
  };
});

subscribeToAccountChange(empty);
