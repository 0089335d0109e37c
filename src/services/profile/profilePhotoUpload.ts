import { connectivityMessageFromUnknown } from '@/core/backend/connectivity';
import { createFailures, type Failures } from '@/core/backend/failures';
import type { MemberOperation } from '@/core/backend/operation';
import { type BackendErrorResult, type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { isBackendWritesEnabled } from '@/core/backend/writeSwitch';
import { logActivityAsync } from '@/core/usage/activityLog';
import {
  PROFILE_AVATAR_BUCKET,
  PROFILE_AVATAR_MAX_BYTES,
  UGC_QUARANTINE_BUCKET,
} from '@/domain/media/mediaBuckets';
import {
  buildUniqueFileStem,
  resolveAvatarObjectPath,
  resolveCoverObjectPath,
} from '@/domain/media/mediaPaths';
import { isLocalMediaUri } from '@/domain/media/mediaUri';
import { classifyStorageUploadError, isAllowedMediaMimeForSurface } from '@/domain/media/uploadPolicy';
import { recordMediaUploadModeration } from '@/services/media/moderationRecord';
import { removeStorageObjectBestEffort } from '@/services/media/storageCleanup';
import { readLocalMediaUploadBody, type UploadBody } from '@/services/media/uploadBody';

import { beginProfileWrite, mapSupabaseWriteError } from './profileWrites';

const PHOTOS = {
  avatar: {
    action: 'uploadAvatar',
    resolvePath: resolveAvatarObjectPath,
    notLocal: { reason: 'avatar_not_local_uri', text: 'Choose a photo from your library to upload.' },
    wrongType: 'This image type is not supported for profile photos.',
    tooLarge: 'Profile photos must be 5MB or smaller.',
    notStored: 'Could not upload avatar right now. Your current photo is unchanged.',
    notRead: 'Could not upload avatar right now. Your photo stays on this device.',
  },
  cover: {
    action: 'uploadCover',
    resolvePath: resolveCoverObjectPath,
    notLocal: { reason: 'cover_uri_invalid', text: 'Choose a cover photo from your library first.' },
    wrongType: 'This image type is not supported for cover photos.',
    tooLarge: 'Cover photos must be 5MB or smaller.',
    notStored: 'Could not upload cover right now. Your current photo is unchanged.',
    notRead: 'Could not upload cover right now. Your photo stays on this device.',
  },
};

type Slot = keyof typeof PHOTOS;
type Photo = { slot: Slot; objectPath: string; contentType: string; bytes: ArrayBuffer };

const refuse = (fail: Failures, reason: string, userMessage: string) =>
  fail.invalid(reason, { sourceStatus: 'fallback', recoverable: false, userMessage });
const accountChanged = (fail: Failures) =>
  fail.withCode('AUTH_REQUIRED', 'profile_media_account_changed', { sourceStatus: 'fallback' });

async function preparePhoto(
  { userId, fail }: MemberOperation,
  slot: Slot,
  localUri: string,
): Promise<BackendResult<Photo>> {
  const rules = PHOTOS[slot];
  let body: UploadBody;
  try {
    body = await readLocalMediaUploadBody(localUri, PROFILE_AVATAR_MAX_BYTES, slot);
  } catch (cause) {
    const reason = connectivityMessageFromUnknown(cause);
    if (reason === `${slot}_file_too_large`) return refuse(fail, reason, rules.tooLarge);
    return fail.invalid(reason, { sourceStatus: 'fallback', cause, userMessage: rules.notRead });
  }

  const { objectPath, contentType } = rules.resolvePath(userId, localUri, body.mimeType);
  if (!isAllowedMediaMimeForSurface('avatar', contentType))
    return refuse(fail, `${slot}_mime_not_allowed`, rules.wrongType);

  const reviewPath = objectPath.replace('/', `/profile-review/${buildUniqueFileStem(10)}/`);
  return createBackendSuccess({ slot, objectPath: reviewPath, contentType, bytes: body.bytes });
}

async function submitForReview(
  { client, userId, account, fail }: MemberOperation,
  photo: Photo,
): Promise<BackendErrorResult | null> {
  const { slot, objectPath, contentType, bytes } = photo;
  const { error } = await client.storage
    .from(UGC_QUARANTINE_BUCKET)
    .upload(objectPath, bytes, { contentType, upsert: false });
  if (!account.isCurrent()) return accountChanged(fail);
  if (error) {
    return fail.withCode(classifyStorageUploadError(error.message), error.message, {
      sourceStatus: 'fallback',
      userMessage: PHOTOS[slot].notStored,
    });
  }

  const isRecorded = await recordMediaUploadModeration({
    uploaderUserId: userId,
    surface: 'avatar',
    bucket: UGC_QUARANTINE_BUCKET,
    objectPath,
    contentType,
    byteLength: bytes.byteLength,
    targetType: `profile_${slot}`,
    targetId: userId,
    metadata: { publish_bucket: PROFILE_AVATAR_BUCKET, publish_path: objectPath },
  });
  if (!account.isCurrent()) return accountChanged(fail);
  if (isRecorded) return null;

  await removeStorageObjectBestEffort(UGC_QUARANTINE_BUCKET, objectPath);
  return fail.withCode('SUPABASE_ERROR', 'profile_media_review_enqueue_failed', {
    sourceStatus: 'fallback',
    userMessage: 'Could not submit your photo for review. Your current photo is unchanged.',
  });
}

/** Answers the address of the current photo, which stays on show until the server publishes the new one. */
async function uploadPhoto(
  slot: Slot,
  localUri: string,
  expectedUserId?: string | null,
): Promise<BackendResult<string | undefined>> {
  const { action, notLocal } = PHOTOS[slot];
  const failures = createFailures({ feature: 'profile', action });
  if (!isLocalMediaUri(localUri)) return refuse(failures, notLocal.reason, notLocal.text);
  if (slot === 'avatar' && !isBackendWritesEnabled()) {
    return failures.withCode('WRITES_DISABLED', 'backend_writes_disabled', {
      recoverable: false,
      userMessage: 'Avatar upload is not enabled in this build yet.',
    });
  }

  const write = await beginProfileWrite(action);
  if (!write.ok) return write;

  const { client, userId, account, fail } = write.data;
  if (expectedUserId !== undefined && expectedUserId !== userId) return accountChanged(fail);

  const photo = await preparePhoto(write.data, slot, localUri);
  if (!photo.ok) return account.isCurrent() ? photo : accountChanged(fail);

  const stored = await client.from('profiles').select('avatar_url, cover_url').eq('id', userId).maybeSingle();
  if (!account.isCurrent()) return accountChanged(fail);
  if (stored.error) return mapSupabaseWriteError(fail, stored.error, 'profiles');

  const failure = await submitForReview(write.data, photo.data);
  if (failure) return failure;

  logActivityAsync({ userId, activityType: 'avatar_upload', entityType: 'profile', entityId: userId });
  return createBackendSuccess(stored.data?.[`${slot}_url`] ?? undefined);
}

export async function uploadAvatar(
  localUri: string,
  expectedUserId?: string | null,
): Promise<BackendResult<{ avatarUrl?: string; queuedForReview: true }>> {
  const result = await uploadPhoto('avatar', localUri, expectedUserId);
  return result.ok ? createBackendSuccess({ avatarUrl: result.data, queuedForReview: true }) : result;
}

export async function uploadCover(
  localUri: string,
  expectedUserId?: string | null,
): Promise<BackendResult<{ coverUrl?: string; queuedForReview: true }>> {
  const result = await uploadPhoto('cover', localUri, expectedUserId);
  return result.ok ? createBackendSuccess({ coverUrl: result.data, queuedForReview: true }) : result;
}
