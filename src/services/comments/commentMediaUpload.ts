import { createFailures } from '@/core/backend/failures';
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import type { CommentTarget, PendingCommentMedia } from '@/domain/comments/comment';
import { DM_IMAGE_MAX_BYTES, UGC_QUARANTINE_BUCKET } from '@/domain/media/mediaBuckets';
import { buildUniqueFileStem, resolveImageType } from '@/domain/media/mediaPaths';
import {
  classifyStorageUploadError,
  isAllowedMediaMimeForSurface,
  storageUploadFailureMessage,
} from '@/domain/media/uploadPolicy';
import { pickPhoto } from '@/platform/media/photoPicker';
import { removeStorageObjectBestEffort } from '@/services/media/storageCleanup';
import { readLocalMediaUploadBody } from '@/services/media/uploadBody';

export const COMMENT_MEDIA_PERMISSION_DENIED = 'comment_media_permission_denied';
export const COMMENT_MEDIA_PICKER_CANCELLED = 'comment_media_picker_cancelled';

const COMMENT_MEDIA_MAX_BYTES = DM_IMAGE_MAX_BYTES;

/** The server publishes a photo only when this path names its comment's author and item. */
function buildCommentMediaObjectPath(
  userId: string,
  { contentType, contentId }: CommentTarget,
  extension: string,
) {
  return `${userId}/comments/${contentType}/${contentId}/${buildUniqueFileStem()}.${extension}`;
}

/** Puts a picked photo in quarantine, ready to be sent with a comment. */
export const uploadCommentMedia = neverThrowing(
  {
    feature: 'comment',
    message: 'comment_media_upload_failed',
    code: 'NETWORK_ERROR',
    source: 'commentMediaUploadService.uploadCommentMedia',
    userMessage: 'Could not upload this media. Try again.',
  },
  async (
    uri: string,
    target: CommentTarget,
    mimeType?: string,
  ): Promise<BackendResult<PendingCommentMedia>> => {
    const write = await beginWrite({ feature: 'comment', action: 'upload_media' });
    if (!write.ok) return write;

    const { client, userId, account, fail } = write.data;
    const refuse = (message: string, userMessage: string) =>
      fail.invalid(message, { recoverable: false, userMessage });
    if (!isUuid(target.contentId))
      return refuse('comment_media_target_invalid', 'Could not attach this media.');

    const file = await readLocalMediaUploadBody(uri, COMMENT_MEDIA_MAX_BYTES, 'comment_media').catch(
      (error: Error) => error,
    );
    if (!account.isCurrent()) return fail.accountChanged();
    if (file instanceof Error) {
      return file.message === 'comment_media_file_too_large'
        ? refuse(file.message, 'Media must be 10MB or smaller.')
        : fail.withCode('NETWORK_ERROR', file.message, {
            cause: file,
            userMessage: 'Could not upload this media. Try again.',
          });
    }

    const { extension, contentType } = resolveImageType(uri, mimeType ?? file.mimeType);
    if (!isAllowedMediaMimeForSurface('comment', contentType))
      return refuse('comment_media_mime_not_allowed', 'This media type is not supported.');

    const objectPath = buildCommentMediaObjectPath(userId, target, extension);
    const { error } = await client.storage
      .from(UGC_QUARANTINE_BUCKET)
      .upload(objectPath, file.bytes, { contentType, upsert: false });
    if (!account.isCurrent()) return fail.accountChanged();
    if (error) {
      const code = classifyStorageUploadError(error.message);
      return fail.withCode(code, error.message, {
        cause: error,
        userMessage: storageUploadFailureMessage(code),
      });
    }
    return createBackendSuccess({
      bucket: UGC_QUARANTINE_BUCKET,
      objectPath,
      contentType,
      byteLength: file.bytes.byteLength,
    });
  },
);

export type PickedCommentMedia = { uri: string; width: number; height: number };
export type CommentMediaUpload = PickedCommentMedia & { upload: PendingCommentMedia };

/** `onPicked` is told of the photo before its upload starts, so that it can be shown meanwhile. */
export async function pickAndUploadCommentMedia(
  target: CommentTarget,
  onPicked?: (photo: PickedCommentMedia) => void,
): Promise<BackendResult<CommentMediaUpload>> {
  const picked = await pickPhoto({ source: 'library', quality: 1 });
  if (!picked.ok) {
    const fail = createFailures({ feature: 'comment', action: 'pick_media' });
    return picked.reason === 'cancelled'
      ? fail.withCode('UNKNOWN_BACKEND_ERROR', COMMENT_MEDIA_PICKER_CANCELLED, { sourceStatus: 'fallback' })
      : fail.withCode('AUTH_REQUIRED', COMMENT_MEDIA_PERMISSION_DENIED, {
          userMessage: 'Allow photo library access to attach media to comments.',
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
