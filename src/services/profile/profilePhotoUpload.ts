import { createFailures, type Failures } from '@/core/backend/failures';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { isBackendWritesEnabled } from '@/core/backend/writeSwitch';
import { logActivityAsync } from '@/core/usage/activityLog';
import { buildUniqueFileStem } from '@/domain/media/mediaPaths';
import { isLocalMediaUri } from '@/domain/media/mediaUri';
import { compressImageForUpload } from '@/services/media/creator/localMedia';
import { uploadMedia } from '@/services/media/mediaUpload';

import { beginProfileWrite, mapSupabaseWriteError } from './profileWrites';

const PHOTOS = {
  avatar: {
    action: 'uploadAvatar',
    notLocal: { reason: 'avatar_not_local_uri', text: 'outcomes.avatarChoose' },
  },
  cover: {
    action: 'uploadCover',
    notLocal: { reason: 'cover_uri_invalid', text: 'outcomes.coverChoose' },
  },
} as const;

function createPhotoFailures(action: string): Failures {
  const failures = createFailures({ feature: 'profile', action });
  return {
    ...failures,
    accountChanged: () =>
      failures.withCode('AUTH_REQUIRED', 'profile_media_account_changed', { sourceStatus: 'fallback' }),
  };
}

/** Returns the address of the current photo, which stays visible until the new one is published. */
async function uploadPhoto(
  slot: keyof typeof PHOTOS,
  localUri: string,
  expectedUserId?: string | null,
): Promise<BackendResult<string | undefined>> {
  const { action, notLocal } = PHOTOS[slot];
  const fail = createPhotoFailures(action);
  if (!isLocalMediaUri(localUri)) {
    return fail.invalid(notLocal.reason, {
      sourceStatus: 'fallback',
      recoverable: false,
      userMessage: notLocal.text,
    });
  }
  if (slot === 'avatar' && !isBackendWritesEnabled()) {
    return fail.withCode('WRITES_DISABLED', 'backend_writes_disabled', {
      recoverable: false,
      userMessage: 'outcomes.avatarDisabled',
    });
  }

  const write = await beginProfileWrite(action);
  if (!write.ok) return write;

  const { client, userId, account } = write.data;
  if (expectedUserId !== undefined && expectedUserId !== userId) return fail.accountChanged();

  const stored = await client.from('profiles').select('avatar_url, cover_url').eq('id', userId).maybeSingle();
  if (!account.isCurrent()) return fail.accountChanged();
  if (stored.error) return mapSupabaseWriteError(fail, stored.error, 'profiles');

  const folder = `profile-review/${buildUniqueFileStem(10)}`;
  // The original may be too large for the upload, because browsers don't crop photos, and iPhones don't crop covers.
  const uri = await compressImageForUpload(localUri);
  const upload = await uploadMedia({ ...write.data, fail }, slot, { uri, folder });
  if (!upload.ok) return upload;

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
