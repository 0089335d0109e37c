import { resolveMutationAttemptId } from '@/core/backend/mutationId';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { trimToNull } from '@/core/text/trim';
import {
  directCapture,
  type PublishCapturedMediaInput,
  type PublishDestination,
} from '@/domain/create/publish/capturedMediaInput';
import {
  addHighlightsSurface,
  type CapturedMediaSurface,
  resolveCapturedMediaSurfaces,
} from '@/domain/create/publish/capturedMediaSurfaces';
import {
  GENERAL_SCENE_CLIP_CATEGORY,
  WORLD_CUP_STORY_CLIP_CATEGORY,
} from '@/domain/create/publish/clipDrafts';
import { mapCreateVisibilityToPulsePostVisibility } from '@/domain/create/publish/postVisibility';
import type { CreatorMediaUploadRequest, PreparedCreatorMediaUpload } from '@/domain/media/creatorMedia';
import { creatorMediaPlaceholderUrl } from '@/domain/media/creatorMediaStatus';
import { resolveCapturedMediaUploadBucket } from '@/domain/media/mediaBuckets';
import { type ClipRepresentation, resolveCreatorMediaClipRepresentations } from '@/domain/media/publishModes';
import { resolveModerationSurfaceForPublishMode } from '@/domain/media/uploadPolicy';
import { attachClipToLiveSession } from '@/services/live/liveClips';
import { uploadAborted } from '@/services/media/creator/quarantineUploads';
import {
  cancelCreatorMediaUploadIntent,
  confirmCreatorMediaUpload,
  invokeProcessCreatorMediaAssets,
} from '@/services/media/creator/uploadIntents';
import { finishCreatorMediaUpload } from '@/services/media/creator/uploadWarmup';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { createPulseClip } from './clipPublish';
import { notifyFollowingSceneFeedOfPublish, notifyPulseHighlightFeedOfPublish } from './publishedMediaFeeds';

export type PublishedCapture = {
  clipId: string;
  assetId: string;
  surfaces: CapturedMediaSurface[];
  /** A picture of it on this device. */
  stillUri?: string;
};

type IdentifiedCapture = PublishCapturedMediaInput & { clientPublishId: string };

/** What a publish uploads, and a warm-up before it. */
export function describeCaptureUpload(
  {
    localUri,
    mediaType,
    mode,
    clientPublishId,
    visibility = 'public',
  }: Pick<IdentifiedCapture, 'localUri' | 'mediaType' | 'mode' | 'clientPublishId' | 'visibility'>,
  abortSignal?: AbortSignal,
): CreatorMediaUploadRequest {
  return {
    localUri,
    mediaType,
    clientUploadId: clientPublishId,
    visibility,
    publishedBucket: resolveCapturedMediaUploadBucket(mode),
    surface: resolveModerationSurfaceForPublishMode(mode),
    abortSignal,
  };
}

function describeClip(input: IdentifiedCapture, clip: ClipRepresentation) {
  const { mode, contentKind, isHighlight } = clip;
  return {
    cityKey: input.cityKey,
    caption: input.caption,
    visibility: mapCreateVisibilityToPulsePostVisibility(input.visibility),
    eventId: input.eventId,
    placeId: input.placeId,
    matchId: input.matchId,
    teamId: input.teamId,
    countryCode: input.countryCode,
    liveSessionId: input.liveSessionId,
    clientPublishId: input.clientPublishId,
    contentKind,
    isHighlight,
    clipType: mode,
    mediaType: input.mediaType === 'photo' ? 'image' : 'video',
    sourceCategory: input.worldCupContext ? WORLD_CUP_STORY_CLIP_CATEGORY : GENERAL_SCENE_CLIP_CATEGORY,
    source: 'user_created',
  } as const;
}

/** Shows the member what they published, from the file on this device: the server's is not there yet. */
function tellFeeds(
  input: IdentifiedCapture,
  clip: ClipRepresentation,
  { clipId, stillUri }: Pick<PublishedCapture, 'clipId' | 'stillUri'>,
): void {
  const notify = clip.isHighlight ? notifyPulseHighlightFeedOfPublish : notifyFollowingSceneFeedOfPublish;
  notify({
    ...describeClip(input, clip),
    clipId,
    mode: clip.mode,
    mediaUrl: input.localUri,
    thumbnailUrl: stillUri,
    cityName: input.cityName,
    creatorDisplayName: useProfileStore.getState().profile?.fanPassport.displayName,
  });
}

/** The clips wait for the file, so nothing is out before it is confirmed. */
async function storeClips(
  input: IdentifiedCapture,
  { assetId, byteSize, scanFramePaths }: PreparedCreatorMediaUpload,
  abortSignal: AbortSignal | undefined,
): Promise<BackendResult<{ clip: ClipRepresentation; clipId: string }[]>> {
  const stored = [];
  for (const clip of resolveCreatorMediaClipRepresentations(input)) {
    const written = await createPulseClip({
      ...describeClip(input, clip),
      mediaUrl: creatorMediaPlaceholderUrl(assetId),
      creatorMediaAssetId: assetId,
      abortSignal,
    });
    if (!written.ok) return written;
    stored.push({ clip, clipId: written.data.clipId });
  }
  if (abortSignal?.aborted) return uploadAborted();
  const confirmed = await confirmCreatorMediaUpload(assetId, byteSize, scanFramePaths);
  return confirmed.ok ? createBackendSuccess(stored) : confirmed;
}

/** Uploads a photo or video and publishes it. Every attempt with the same `clientPublishId` ends in the same clips. */
export async function publishCapturedMedia(
  capture: PublishCapturedMediaInput,
  abortSignal?: AbortSignal,
): Promise<BackendResult<PublishedCapture>> {
  const input = { ...capture, clientPublishId: resolveMutationAttemptId(capture.clientPublishId) };
  const upload = await finishCreatorMediaUpload(describeCaptureUpload(input, abortSignal));
  if (!upload.ok) return upload;

  const { assetId, stillUri } = upload.data;
  const stored = await storeClips(input, upload.data, abortSignal);
  if (!stored.ok) {
    if (abortSignal?.aborted) await cancelCreatorMediaUploadIntent(assetId);
    return stored;
  }
  invokeProcessCreatorMediaAssets(assetId);

  const liveSessionId = trimToNull(input.liveSessionId);
  for (const { clip, clipId } of stored.data) {
    tellFeeds(input, clip, { clipId, stillUri });
    if (liveSessionId) void attachClipToLiveSession(liveSessionId, clipId);
  }

  const surfaces = resolveCapturedMediaSurfaces({
    mode: input.mode,
    cityName: input.cityName,
    liveSessionActive: liveSessionId !== null,
  });
  return createBackendSuccess({
    clipId: stored.data[0]?.clipId ?? '',
    assetId,
    stillUri,
    // What is private shows on its maker's own profile alone.
    surfaces: input.visibility === 'private' ? surfaces.filter(({ id }) => id === 'profile') : surfaces,
  });
}

export async function publishCapturedMediaToDestination(
  input: PublishCapturedMediaInput,
  destination: PublishDestination,
  abortSignal?: AbortSignal,
): Promise<BackendResult<PublishedCapture>> {
  const result = await publishCapturedMedia(directCapture(input, destination), abortSignal);
  if (destination !== 'both' || !result.ok || input.visibility === 'private') return result;
  return { ...result, data: { ...result.data, surfaces: addHighlightsSurface(result.data.surfaces) } };
}
