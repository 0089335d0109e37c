import { createFailures } from '@/core/backend/failures';
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import type { CommentTarget, PendingCommentMedia } from '@/domain/comments/comment';
import { pickPhoto } from '@/platform/media/photoPicker';
import { uploadMedia } from '@/services/media/mediaUpload';
import { removeStorageObjectBestEffort } from '@/services/media/storageCleanup';

export const COMMENT_MEDIA_PERMISSION_DENIED = 'comment_media_permission_denied';
export const COMMENT_MEDIA_PICKER_CANCELLED = 'comment_media_picker_cancelled';

export const uploadCommentMedia = neverThrowing(
  {
    feature: 'comment',
    message: 'comment_media_upload_failed',
    code: 'NETWORK_ERROR',
    source: 'commentMediaUploadService.uploadCommentMedia',
    userMessage: 'outcomes.commentMediaUpload',
  },
  async (
    uri: string,
    target: CommentTarget,
    mimeType?: string,
  ): Promise<BackendResult<PendingCommentMedia>> => {
    const write = await beginWrite({ feature: 'comment', action: 'upload_media' });
    if (!write.ok) return write;

    const { contentType, contentId } = target;
    if (!isUuid(contentId)) {
      return write.data.fail.invalid('comment_media_target_invalid', {
        sourceStatus: 'fallback',
        recoverable: false,
        userMessage: 'outcomes.commentMediaTarget',
      });
    }
    return uploadMedia(write.data, 'comment', { uri, mimeType, folder: `${contentType}/${contentId}` });
  },
);

export type PickedCommentMedia = { uri: string; width: number; height: number };
export type CommentMediaUpload = PickedCommentMedia & { upload: PendingCommentMedia };

/** Calls `onPicked` before the upload starts, so that the photo can be shown meanwhile. */
export async function pickAndUploadCommentMedia(
  target: CommentTarget,
  onPicked?: (photo: PickedCommentMedia) => void,
): Promise<BackendResult<CommentMediaUpload>> {
  const picked = await pickPhoto({ source: 'library', quality: 1 });
  if (!picked.ok) {
    const fail = createFailures({ feature: 'comment', action: 'pick_media' });
    if (picked.reason === 'failed')
      return fail.withCode('UNKNOWN_BACKEND_ERROR', 'comment_media_unreadable', {
        userMessage: 'outcomes.commentPhotoNotAttached',
      });
    return picked.reason === 'cancelled'
      ? fail.withCode('UNKNOWN_BACKEND_ERROR', COMMENT_MEDIA_PICKER_CANCELLED, { sourceStatus: 'fallback' })
      : fail.withCode('AUTH_REQUIRED', COMMENT_MEDIA_PERMISSION_DENIED, {
          userMessage: 'permissions.photosForComments',
        });
  }

  const { uri, width, height, mimeType } = picked;
  onPicked?.({ uri, width, height });
  const result = await uploadCommentMedia(uri, target, mimeType);
  return result.ok ? createBackendSuccess({ uri, width, height, upload: result.data }) : result;
}

export function discardCommentMedia(photo: PendingCommentMedia | null | undefined): void {
  if (photo) void removeStorageObjectBestEffort(photo.bucket, photo.objectPath);
}
