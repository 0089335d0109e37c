import type { BackendResult } from '@/core/backend/result';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import type { CreatorMediaUploadRequest, PreparedCreatorMediaUpload } from '@/domain/media/creatorMedia';

import { prepareCreatorMediaUpload } from './prepareUpload';
import { cancelCreatorMediaUploadIntent } from './uploadIntents';

type Preparation = Promise<BackendResult<PreparedCreatorMediaUpload>>;
type CreatorMediaUploadWarmup = {
  request: CreatorMediaUploadRequest;
  controller: AbortController;
  preparation: Preparation;
};

/** Uploads that started while the member is still editing, by their `clientUploadId`. */
const warmups = new Map<string, CreatorMediaUploadWarmup>();

const MATCHED = ['localUri', 'publishedBucket', 'mediaType', 'surface'] as const;

function findWarmup(request: CreatorMediaUploadRequest): CreatorMediaUploadWarmup | null {
  const warmup = warmups.get(request.clientUploadId);
  return warmup && MATCHED.every((field) => warmup.request[field] === request[field]) ? warmup : null;
}

function abortWith(signal: AbortSignal | undefined, controller: AbortController): void {
  if (signal?.aborted) controller.abort();
  else signal?.addEventListener('abort', () => controller.abort(), { once: true });
}

export function startCreatorMediaUploadWarmup(request: CreatorMediaUploadRequest): void {
  if (findWarmup(request)) return;
  cancelCreatorMediaUploadWarmup(request.clientUploadId);

  const controller = new AbortController();
  abortWith(request.abortSignal, controller);
  const preparation = prepareCreatorMediaUpload({ ...request, abortSignal: controller.signal });
  warmups.set(request.clientUploadId, { request, controller, preparation });
}

export function takeCreatorMediaUploadWarmup(request: CreatorMediaUploadRequest): Preparation | null {
  const warmup = findWarmup(request);
  if (!warmup) return null;
  warmups.delete(request.clientUploadId);
  abortWith(request.abortSignal, warmup.controller);
  return warmup.preparation;
}

export function cancelCreatorMediaUploadWarmup(clientUploadId: string): void {
  const warmup = warmups.get(clientUploadId);
  warmups.delete(clientUploadId);
  warmup?.controller.abort();
  // If the upload had already finished, the abort has no effect, so cancel its registration.
  void warmup?.preparation.then(async (upload) => {
    if (upload.ok) await cancelCreatorMediaUploadIntent(upload.data.assetId);
  });
}

function resetCreatorMediaUploadWarmups(): void {
  for (const clientUploadId of warmups.keys()) cancelCreatorMediaUploadWarmup(clientUploadId);
}
subscribeToAccountChange(resetCreatorMediaUploadWarmups);

export async function finishCreatorMediaUpload(
  request: CreatorMediaUploadRequest,
): Promise<BackendResult<PreparedCreatorMediaUpload>> {
  const warmedUp = await takeCreatorMediaUploadWarmup(request);
  return warmedUp?.ok ? warmedUp : prepareCreatorMediaUpload(request);
}
