/*
 * Uploads a captured photo or video and publishes it as one or more clips in a single request. The
 * destination is first turned into a capture input, then the file is uploaded, the rows are
 * published, and the local feeds, the profile and the activity are told. The publication id of the
 * attempt doubles as the upload id, which ties a retry to the work of an earlier try. Failures and
 * cancellations come back as results, and nothing local is updated for them.
 */
import { raceTimeout } from '@/core/async/timeout';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { trimToNull } from '@/core/text/trim';
import { SECOND_MS } from '@/core/time/durations';
import {
  directCapture,
  type PublishCapturedMediaInput,
  type PublishDestination,
} from '@/domain/create/publish/capturedMediaInput';
import {
  addHighlightsSurface,
  type CapturedMediaSurface,
  limitSurfaces,
  resolveCapturedMediaSurfaces,
} from '@/domain/create/publish/capturedMediaSurfaces';
import {
  GENERAL_SCENE_CLIP_CATEGORY,
  WORLD_CUP_STORY_CLIP_CATEGORY,
} from '@/domain/create/publish/clipDrafts';
import { mapCreateVisibilityToPulsePostVisibility } from '@/domain/create/publish/postVisibility';
import type { CreatorMediaUploadRequest } from '@/domain/media/creatorMedia';
import { type CapturedMediaPublishMode, resolveCapturedMediaUploadBucket } from '@/domain/media/mediaBuckets';
import { type ClipRepresentation, resolveCreatorMediaClipRepresentations } from '@/domain/media/publishModes';
import { resolveModerationSurfaceForPublishMode } from '@/domain/media/uploadPolicy';
import { buildPulseClipRow } from '@/domain/pulse/clips/clipPublish';
import { invalidatePromotableContent } from '@/services/create/promotableContent';
import { attachClipToLiveSession } from '@/services/live/liveClips';
import { uploadAborted } from '@/services/media/creator/quarantineUploads';
import { finishCreatorMediaUpload } from '@/services/media/creator/uploadWarmup';
import { createPulseActivityFromClip } from '@/services/pulse/content/clipActivity';
import { type PublicationAttempt, publishPulseContent } from '@/services/pulse/content/publications';
import { notifyLocalPulseContentPublished } from '@/services/pulse/feedUpdates';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { notifyFollowingSceneFeedOfPublish, notifyPulseHighlightFeedOfPublish } from './publishedMediaFeeds';

/**
 * One limit for the upload and the publishing together, since both run inside the same race.
 */
const PUBLISH_TIMEOUT_MS = 120 * SECOND_MS;

type PublishedCapture = {
  /**
   * The first clip, if the capture was published as several.
   */
  clipId: string;
  mode: CapturedMediaPublishMode;
  assetId: string;
  surfaces: CapturedMediaSurface[];
  /** A still picture of the capture, as a file on this device. */
  stillUri?: string;
};

/**
 * The upload can start while the member is still editing. Publishing reuses that upload if its id, file, media type,
 * bucket and surface are the same.
 */
export function describeCaptureUpload(
  {
    localUri,
    mediaType,
    mode,
    visibility = 'public',
  }: Pick<PublishCapturedMediaInput, 'localUri' | 'mediaType' | 'mode' | 'visibility'>,
  clientUploadId: string,
  abortSignal?: AbortSignal,
): CreatorMediaUploadRequest {
  // Bucket and surface both follow from `mode`, so a change of mode while editing can mean that an
  // upload already under way no longer matches.
  return {
    localUri,
    mediaType,
    clientUploadId,
    visibility,
    publishedBucket: resolveCapturedMediaUploadBucket(mode),
    surface: resolveModerationSurfaceForPublishMode(mode),
    abortSignal,
  };
}

/**
 * Feeds the stored row, the local feed and the activity line from one description, so the three
 * agree. The content kind, highlight flag and clip type come from the representation, and
 * everything else is shared by all clips of the capture.
 */
function describeClip(input: PublishCapturedMediaInput, clip: ClipRepresentation) {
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
    contentKind,
    isHighlight,
    clipType: mode,
    mediaType: input.mediaType === 'photo' ? 'image' : 'video',
    sourceCategory: input.worldCupContext ? WORLD_CUP_STORY_CLIP_CATEGORY : GENERAL_SCENE_CLIP_CATEGORY,
    source: 'user_created',
  } as const;
}

/** The server's copy isn't ready yet, so the feeds show the file on this device. */
function tellFeeds(
  input: PublishCapturedMediaInput,
  clip: ClipRepresentation,
  { clipId, assetId, stillUri }: Pick<PublishedCapture, 'clipId' | 'assetId' | 'stillUri'>,
): void {
  const description = describeClip(input, clip);
  // Each clip goes to one feed only: a highlight to the Pulse feed, any other clip to the
  // following feed.
  const notify = clip.isHighlight ? notifyPulseHighlightFeedOfPublish : notifyFollowingSceneFeedOfPublish;
  notify({
    ...description,
    clipId,
    assetId,
    mode: clip.mode,
    mediaUrl: input.localUri,
    thumbnailUrl: stillUri,
    cityName: input.cityName,
    creatorDisplayName: useProfileStore.getState().profile?.fanPassport.displayName,
  });

  const announceClip = () => void createPulseActivityFromClip({ ...description, clipId });
  // A blank session id becomes null, so such a clip is announced directly like one without a live.
  const liveSessionId = trimToNull(input.liveSessionId);
  // `attachClipToLiveSession` also announces the clip. If it fails, for example because the session has ended, announce
  // the clip here.
  if (liveSessionId)
    void attachClipToLiveSession(liveSessionId, clipId).then(({ ok }) => ok || announceClip());
  else announceClip();
}

/**
 * The steps depend on each other: the rows need the uploaded media, and the feeds need the ids of
 * the stored clips. A failed step returns its own error and leaves the later ones undone.
 */
async function uploadAndPublish(
  input: PublishCapturedMediaInput,
  attempt: PublicationAttempt,
  signal: AbortSignal,
): Promise<BackendResult<PublishedCapture>> {
  const upload = await finishCreatorMediaUpload(describeCaptureUpload(input, attempt.publicationId, signal));
  if (!upload.ok) return upload;

  const { assetId, stillUri } = upload.data;
  // A capture for both destinations gives two representations here, hence two rows. They travel in
  // one request, not in one request per clip.
  const representations = resolveCreatorMediaClipRepresentations(input);
  const published = await publishPulseContent(
    attempt,
    {
      clips: representations.map((clip) => buildPulseClipRow(describeClip(input, clip))),
      media: upload.data,
    },
    signal,
  );
  if (!published.ok) return published;
  // The member may cancel while the request is on its way. Even if it then succeeds, the feeds
  // must not show a clip from a cancelled capture.
  if (signal.aborted) return uploadAborted();

  const [clipId = ''] = published.data;
  // Relies on the ids coming back in the order of the clips sent: with ids `a` and `b`, the first
  // representation gets `a` and the second `b`. If the second id were absent, it would fall back
  // to `a`.
  representations.forEach((clip, index) =>
    tellFeeds(input, clip, { clipId: published.data[index] ?? clipId, assetId, stillUri }),
  );
  // Runs in the background, so the answer doesn't wait for the profile.
  void useProfileStore.getState().reloadProfile();
  invalidatePromotableContent();
  notifyLocalPulseContentPublished();

  // First works out where the capture appears from its mode, city and live session, then narrows
  // that list to what its visibility allows.
  const surfaces = resolveCapturedMediaSurfaces({
    mode: input.mode,
    cityName: input.cityName,
    liveSessionActive: trimToNull(input.liveSessionId) !== null,
  });
  return createBackendSuccess({
    clipId,
    mode: input.mode,
    assetId,
    stillUri,
    surfaces: limitSurfaces(surfaces, input.visibility),
  });
}

export function publishCapturedMedia(
  input: PublishCapturedMediaInput,
  attempt: PublicationAttempt,
  abortSignal: AbortSignal,
): Promise<BackendResult<PublishedCapture>> {
  // The limit settles only the answer. Stopping the upload and the request is left to
  // `abortSignal`, which both of them receive.
  return raceTimeout(uploadAndPublish(input, attempt, abortSignal), PUBLISH_TIMEOUT_MS, uploadAborted);
}

/**
 * Adapts the capture to the destination before publishing. The answer is changed in one case: a
 * public capture sent to both places also lists the highlights surface.
 */
export async function publishCapturedMediaToDestination(
  input: PublishCapturedMediaInput,
  destination: PublishDestination,
  attempt: PublicationAttempt,
  abortSignal: AbortSignal,
): Promise<BackendResult<PublishedCapture>> {
  const result = await publishCapturedMedia(directCapture(input, destination), attempt, abortSignal);
  // A missing visibility counts as public, the same default that the upload uses.
  const isPublic = (input.visibility ?? 'public') === 'public';
  if (destination !== 'both' || !result.ok || !isPublic) return result;
  return { ...result, data: { ...result.data, surfaces: addHighlightsSurface(result.data.surfaces) } };
}
