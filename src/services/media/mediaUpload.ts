import type { TranslationKey } from '@i18n/translationKey';

import type { MemberOperation } from '@/core/backend/operation';
import { type BackendErrorResult, type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { UGC_QUARANTINE_BUCKET } from '@/domain/media/mediaBuckets';
import { MEDIA_UPLOADS, type MediaUploadKind, type StoredMedia } from '@/domain/media/mediaUploads';
import {
  classifyStorageUploadError,
  isAllowedMediaMimeForSurface,
  storageUploadFailureMessage,
} from '@/domain/media/uploadPolicy';

import { removePrivateMetadata } from '../../../supabase/functions/_shared/privateMetadata';
import { recordMediaUploadModeration } from './moderationRecord';
import { removeStorageObjectBestEffort } from './storageCleanup';
import { storeNewFile } from './storeNewFile';
import { readLocalMediaUploadBody } from './uploadBody';

type LocalMedia = {
  uri: string;
  mimeType?: string;
  /** Inside the member's own folder for this kind of media. */
  folder: string;
};

async function submitForReview(
  { userId, account, fail }: MemberOperation,
  kind: MediaUploadKind,
  media: StoredMedia,
  folder: string,
): Promise<BackendErrorResult | null> {
  const { surface, review } = MEDIA_UPLOADS[kind];
  if (!review) return null;

  const isRecorded = await recordMediaUploadModeration({
    ...media,
    uploaderUserId: userId,
    surface,
    priority: review.priority,
    targetType: review.targetType,
    targetId: review.targetType === 'conversation' ? folder : userId,
    metadata: review.publishBucket
      ? { publish_bucket: review.publishBucket, publish_path: media.objectPath }
      : {},
  });
  if (!account.isCurrent()) return fail.accountChanged();
  if (isRecorded) return null;

  await removeStorageObjectBestEffort(media.bucket, media.objectPath);
  return fail.withCode('SUPABASE_ERROR', review.failure, {
    sourceStatus: 'fallback',
    userMessage: review.notQueued,
  });
}

export async function uploadMedia(
  write: MemberOperation,
  kind: MediaUploadKind,
  { uri, mimeType, folder }: LocalMedia,
): Promise<BackendResult<StoredMedia>> {
  const { client, userId, account, fail } = write;
  const { surface, bucket, maxBytes, resolvePath, label, unreadableCode, texts } = MEDIA_UPLOADS[kind];
  const refuse = (reason: string, userMessage: TranslationKey) =>
    fail.invalid(`${label}_${reason}`, { sourceStatus: 'fallback', recoverable: false, userMessage });

  const file = await readLocalMediaUploadBody(uri, maxBytes, label).catch((error: Error) => error);
  if (!account.isCurrent()) return fail.accountChanged();
  if (file instanceof Error) {
    if (file.message === `${label}_file_too_large`) return refuse('file_too_large', texts.tooLarge);
    const isEmpty = /_read_(empty|missing_uri)$/.test(file.message);
    const userMessage = (isEmpty && texts.empty) || texts.notRead;
    const options = { sourceStatus: 'fallback', cause: file, userMessage } as const;
    return fail.withCode(unreadableCode, file.message, options);
  }

  const { objectPath, contentType } = resolvePath(userId, folder, uri, mimeType ?? file.mimeType);
  if (!isAllowedMediaMimeForSurface(surface, contentType)) return refuse('mime_not_allowed', texts.wrongType);
  // The server cleans the files in quarantine before it publishes them. Files sent to a conversation are cleaned here.
  const bytes =
    bucket === UGC_QUARANTINE_BUCKET ? file.bytes : removePrivateMetadata(file.bytes, contentType);
  if (!bytes) return refuse('unreadable', texts.wrongType);

  const error = await storeNewFile(
    client,
    { bucket, path: objectPath, bytes, contentType },
    account.isCurrent,
  );
  if (!account.isCurrent()) return fail.accountChanged();
  if (error) {
    const code = classifyStorageUploadError(error.message);
    return fail.withCode(code, error.message, {
      sourceStatus: 'fallback',
      cause: error,
      userMessage: texts.notStored ?? storageUploadFailureMessage(code),
      logData: { bucket },
    });
  }

  const media = { bucket, objectPath, contentType, byteLength: bytes.byteLength };
  return (await submitForReview(write, kind, media, folder)) ?? createBackendSuccess(media);
}
