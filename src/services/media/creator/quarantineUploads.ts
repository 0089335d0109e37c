import type { TranslationKey } from '@i18n/translationKey';

import { mapWithConcurrency } from '@/core/async/mapWithConcurrency';
import { getSupabaseSafe } from '@/core/backend/client';
import { createFailures } from '@/core/backend/failures';
import { type BackendErrorResult, type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { captureAccount } from '@/core/session/account';
import { isPresent } from '@/core/values/lists';
import { scanFrameObjectPath } from '@/domain/media/creatorMedia';
import { PULSE_CLIP_MAX_BYTES } from '@/domain/media/mediaBuckets';

import { removeStorageObjectBestEffort } from '../storageCleanup';
import { storeNewFile } from '../storeNewFile';
import { readLocalMediaUploadBody } from '../uploadBody';

const FRAMES_AT_ONCE = 2;
const FALLBACK = { sourceStatus: 'fallback' } as const;
const fail = createFailures({ feature: 'creator_media', action: 'upload' });

export function uploadAborted(): BackendErrorResult {
  return fail.invalid('publish_aborted', { ...FALLBACK, userMessage: 'create.mediaErrors.cancelled' });
}

function uploadFailed(error: unknown): BackendErrorResult {
  const message = error instanceof Error && error.message ? error.message : 'upload_failed';
  const refuse = (userMessage: TranslationKey) =>
    fail.invalid(message, { ...FALLBACK, recoverable: false, userMessage });
  if (message.includes('file_too_large')) return refuse('create.mediaErrors.fileTooLarge');
  if (message.includes('read_empty')) return refuse('create.mediaErrors.emptyFile');
  return fail.withCode('NETWORK_ERROR', message, {
    ...FALLBACK,
    cause: error,
    userMessage: 'create.mediaErrors.uploadFailed',
  });
}

export async function uploadBytesToCreatorMediaPath(file: {
  localUri: string;
  bucket: string;
  path: string;
  contentType: string;
  abortSignal?: AbortSignal;
}): Promise<BackendResult<{ byteSize: number }>> {
  const { localUri, bucket, path, contentType, abortSignal } = file;
  const account = captureAccount();
  const client = getSupabaseSafe();
  if (!client) return fail.withCode('ENV_MISSING', 'supabase_client_missing');

  try {
    const { bytes } = await readLocalMediaUploadBody(localUri, PULSE_CLIP_MAX_BYTES, 'pulse_clip');
    if (abortSignal?.aborted) return uploadAborted();

    const isWanted = () => !abortSignal?.aborted && account.isCurrent();
    const error = await storeNewFile(client, { bucket, path, bytes, contentType }, isWanted);
    if (error) {
      return fail.withCode('SUPABASE_ERROR', error.message, {
        ...FALLBACK,
        cause: error,
        userMessage: 'create.mediaErrors.uploadFailed',
      });
    }
    if (!abortSignal?.aborted) return createBackendSuccess({ byteSize: bytes.byteLength });

    await removeStorageObjectBestEffort(bucket, path);
    return uploadAborted();
  } catch (error) {
    return uploadFailed(error);
  }
}

export async function uploadCreatorMediaScanFrames(
  frameUris: readonly string[],
  bucket: string,
  quarantinePath: string,
): Promise<string[]> {
  const paths = await mapWithConcurrency(frameUris, FRAMES_AT_ONCE, async (localUri, index) => {
    if (!localUri.trim()) return null;
    const path = scanFrameObjectPath(quarantinePath, index);
    const stored = await uploadBytesToCreatorMediaPath({
      localUri,
      bucket,
      path,
      contentType: 'image/jpeg',
    });
    return stored.ok ? path : null;
  });
  return paths.filter(isPresent);
}
