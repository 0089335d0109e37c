import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import type { CreatorMediaUploadRequest, PreparedCreatorMediaUpload } from '@/domain/media/creatorMedia';
import { resolveScopedMediaObjectPath } from '@/domain/media/mediaPaths';
import { createUuid } from '@/platform/identity/crypto';

import { readLocalMediaType } from '../uploadBody';
import { compressImageForUpload, extractLocalVideoScanFrameUris } from './localMedia';
import {
  uploadAborted,
  uploadBytesToCreatorMediaPath,
  uploadCreatorMediaScanFrames,
} from './quarantineUploads';
import { cancelCreatorMediaUploadIntent, createCreatorMediaUploadIntent } from './uploadIntents';

type Registration = { uploadId: string; file: string | null };

/** The latest registration for each `clientUploadId`. */
const registrations = new Map<string, Registration>();

/**
 * A retry uses the same registration. A different file or destination needs a new one, because otherwise the file
 * stored first would be published.
 */
function resolveUploadId({
  clientUploadId,
  localUri,
  publishedBucket,
  surface,
  abortSignal,
}: CreatorMediaUploadRequest): string {
  const file = JSON.stringify([localUri, publishedBucket, surface]);
  const last = registrations.get(clientUploadId);
  const registration: Registration = last?.file === file ? last : { uploadId: createUuid(), file };
  registrations.set(clientUploadId, registration);
  abortSignal?.addEventListener('abort', () => (registration.file = null), { once: true });
  return registration.uploadId;
}

async function storeFrames(
  { localUri, mediaType }: CreatorMediaUploadRequest,
  bucket: string,
  path: string,
): Promise<{ scanFramePaths: string[]; stillUri?: string }> {
  if (mediaType === 'photo') return { scanFramePaths: [path], stillUri: localUri };
  const frameUris = await extractLocalVideoScanFrameUris(localUri);
  return {
    scanFramePaths: await uploadCreatorMediaScanFrames(frameUris, bucket, path),
    stillUri: frameUris[0],
  };
}

/** Registers a photo or video, and stores it in quarantine. It is published only after it is confirmed. */
export async function prepareCreatorMediaUpload(
  request: CreatorMediaUploadRequest,
): Promise<BackendResult<PreparedCreatorMediaUpload>> {
  const { mediaType, abortSignal, visibility, publishedBucket, surface } = request;
  if (abortSignal?.aborted) return uploadAborted();
  const localUri = mediaType === 'photo' ? await compressImageForUpload(request.localUri) : request.localUri;
  const mimeType = await readLocalMediaType(localUri);
  if (abortSignal?.aborted) return uploadAborted();

  const { contentType } = resolveScopedMediaObjectPath('', '', localUri, mimeType);
  const intent = await createCreatorMediaUploadIntent({
    clientUploadId: resolveUploadId(request),
    mediaKind: mediaType === 'photo' ? 'image' : 'video',
    mimeType: contentType,
    visibility,
    publishedBucket,
    surface,
  });
  if (!intent.ok) return intent;

  const { assetId, quarantineBucket: bucket, quarantinePath: path, status } = intent.data;
  const prepared = { assetId, quarantineBucket: bucket, quarantinePath: path, contentType };
  // An earlier attempt was already confirmed, but its response got lost.
  if (status !== 'upload_registered')
    return createBackendSuccess({ ...prepared, byteSize: 0, scanFramePaths: [] });

  const abandon = async () => {
    await cancelCreatorMediaUploadIntent(assetId);
    return uploadAborted();
  };
  if (abortSignal?.aborted) return abandon();

  const [upload, frames] = await Promise.all([
    uploadBytesToCreatorMediaPath({ localUri, bucket, path, contentType, abortSignal }),
    storeFrames(request, bucket, path),
  ]);
  if (abortSignal?.aborted) return abandon();
  if (upload.ok) return createBackendSuccess({ ...prepared, ...frames, byteSize: upload.data.byteSize });
  // Keep the registration for a retry. If publishing is cancelled, cancel the registration too.
  abortSignal?.addEventListener('abort', () => void abandon(), { once: true });
  return upload;
}
