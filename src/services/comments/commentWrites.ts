import { isUniqueViolation } from '@/core/backend/databaseErrors';
import { resolveMutationAttemptId } from '@/core/backend/mutationId';
import { neverThrowing } from '@/core/backend/neverThrowing';
import type { MemberOperation } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { trimToEmpty } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import {
  type Comment,
  type CreateCommentInput,
  getCommentKey,
  type PendingCommentMedia,
} from '@/domain/comments/comment';
import { mapCommentRow } from '@/domain/comments/commentRow';
import { MESSAGE_MEDIA_BUCKET } from '@/domain/media/mediaBuckets';
import { recordMediaUploadModeration } from '@/services/media/moderationRecord';
import { removeOwnedMediaBestEffort } from '@/services/media/storageCleanup';
import { beginSocialWrite } from '@/services/social/writeChecks';

import { enrichCommentsWithAuthors } from './commentAuthors';
import { classifyCommentBackendError, preflightSocialRoomAccess } from './commentFailures';
import { COMMENT_COLUMNS } from './commentReads';

const beginCommentWrite = (action: string) =>
  beginSocialWrite({ feature: 'comment', action }, 'outcomes.commentsDisabled');

function validateCommentInput({ fail }: MemberOperation, input: CreateCommentInput) {
  if (!input.body?.trim() && !input.pendingMedia) {
    return fail.invalid('comment_body_required', {
      recoverable: false,
      userMessage: 'outcomes.commentEmpty',
    });
  }
  if (isUuid(input.contentId)) return null;
  return fail.invalid('comment_content_id_invalid', {
    recoverable: false,
    userMessage: 'outcomes.commentsNotReady',
  });
}

/** Stores the comment if no earlier attempt has done so. Then reads the stored comment. */
async function storeComment(
  { client, userId, account, fail }: MemberOperation,
  input: CreateCommentInput,
): Promise<BackendResult<Comment>> {
  const attempt = { user_id: userId, client_mutation_id: resolveMutationAttemptId(input.clientMutationId) };
  const body = trimToEmpty(input.body);
  const parentCommentId = input.parentCommentId ?? null;

  const row = {
    ...attempt,
    content_type: input.contentType,
    content_id: input.contentId,
    parent_comment_id: parentCommentId,
    body,
    media_url: null,
    media_type: input.mediaType ?? (input.pendingMedia ? 'image' : null),
    media_width: input.mediaWidth ?? null,
    media_height: input.mediaHeight ?? null,
  };
  const inserted = await withTransientRetry(() => client.from('content_comments').insert(row));
  if (!account.isCurrent()) return fail.accountChanged();
  if (inserted.error && !isUniqueViolation(inserted.error)) {
    const failure = classifyCommentBackendError(fail, inserted.error);
    logFeatureEvent({
      feature: 'comment',
      event: 'post_failed',
      data: {
        eventId: input.contentId,
        userId,
        errorCode: failure.error.code,
        errorMessage: inserted.error.message,
      },
    });
    return failure;
  }

  const { data, error } = await client
    .from('content_comments')
    .select(COMMENT_COLUMNS)
    .match(attempt)
    .maybeSingle();
  if (!account.isCurrent()) return fail.accountChanged();
  if (error) return fail.unconfirmed('comment_unconfirmed', error);

  const comment = mapCommentRow(data);
  if (!comment) return fail.withCode('SUPABASE_ERROR', 'comment_row_missing_after_write');
  // Refuse if this id was already used for another comment, or if the comment has been deleted.
  const isAsAsked =
    getCommentKey(comment) === getCommentKey(input) &&
    comment.parentCommentId === parentCommentId &&
    comment.body === body &&
    !comment.deletedAt;
  return isAsAsked
    ? createBackendSuccess(comment)
    : fail.invalid('comment_receipt_mismatch', { recoverable: false });
}

function readReviewRecords({ client, userId }: MemberOperation, commentId: string) {
  return client
    .from('media_upload_moderation_events')
    .select('object_path')
    .match({ target_type: 'comment', target_id: commentId, uploader_user_id: userId });
}

async function submitPhotoForReview(write: MemberOperation, commentId: string, photo: PendingCommentMedia) {
  const isRecorded = await recordMediaUploadModeration({
    ...photo,
    uploaderUserId: write.userId,
    surface: 'comment',
    targetType: 'comment',
    targetId: commentId,
    metadata: { publish_bucket: MESSAGE_MEDIA_BUCKET, publish_path: photo.objectPath, quarantine: true },
  });
  // If the response to an earlier attempt got lost, the photo has already been submitted.
  return isRecorded || Boolean((await readReviewRecords(write, commentId)).data?.length);
}

/** Retrying with the same `clientMutationId` is safe. After a failure, the photo stays in quarantine for the retry. */
export const createComment = neverThrowing(
  { feature: 'comment', message: 'create_comment_failed', source: 'commentService.createComment' },
  async (input: CreateCommentInput): Promise<BackendResult<Comment>> => {
    const write = await beginCommentWrite('createComment');
    if (!write.ok) return write;

    const { client, account, fail } = write.data;
    const objection =
      validateCommentInput(write.data, input) ?? (await preflightSocialRoomAccess(write.data, input));
    if (!account.isCurrent()) return fail.accountChanged();
    if (objection) return objection;

    const stored = await storeComment(write.data, input);
    if (!stored.ok) return stored;

    if (input.pendingMedia && !(await submitPhotoForReview(write.data, stored.data.id, input.pendingMedia))) {
      if (!account.isCurrent()) return fail.accountChanged();
      await client.from('content_comments').delete().eq('id', stored.data.id);
      return fail.withCode('SUPABASE_ERROR', 'media_moderation_enqueue_failed', {
        userMessage: 'outcomes.commentPhotoNotAttached',
      });
    }

    const [comment = stored.data] = await enrichCommentsWithAuthors([stored.data]);
    return account.isCurrent() ? createBackendSuccess(comment) : fail.accountChanged();
  },
);

export const deleteComment = neverThrowing(
  { feature: 'comment', message: 'delete_comment_failed', source: 'commentService.deleteComment' },
  async (commentId: string): Promise<BackendResult<{ removed: true }>> => {
    const write = await beginCommentWrite('deleteComment');
    if (!write.ok) return write;

    const { client, userId, account, fail } = write.data;
    const { error, count } = await client
      .from('content_comments')
      .delete({ count: 'exact' })
      .match({ id: commentId, user_id: userId });
    if (!account.isCurrent()) return fail.accountChanged();
    if (error)
      return fail.fromDatabase(error, {
        userMessage: 'outcomes.commentNotDeleted',
      });
    if (count !== 1) {
      return fail.notFound('comment_delete_not_confirmed', {
        userMessage: 'outcomes.commentDeletionUnconfirmed',
      });
    }

    void readReviewRecords(write.data, commentId).then(({ data }) =>
      Promise.all(
        (data ?? []).map((record) => removeOwnedMediaBestEffort({ objectPath: record.object_path })),
      ),
    );
    return createBackendSuccess({ removed: true });
  },
);

/** For a comment that may have been stored although its response got lost. */
export const withdrawComment = neverThrowing(
  { feature: 'comment', message: 'delete_comment_failed' },
  async (clientMutationId: string): Promise<BackendResult<unknown>> => {
    const read = await beginCommentWrite('deleteComment');
    if (!read.ok) return read;
    const { client, userId, fail } = read.data;
    const { data, error } = await client
      .from('content_comments')
      .select('id')
      .match({ user_id: userId, client_mutation_id: clientMutationId })
      .maybeSingle();
    if (error) return fail.fromDatabase(error);
    return data ? deleteComment(data.id) : createBackendSuccess(null);
  },
);
