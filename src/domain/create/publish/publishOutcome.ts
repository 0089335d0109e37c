import { firstNonBlank, trimToLowerCase, trimToNull } from '@/core/text/trim';
import type { PromotableContentType } from '@/domain/create/promotableItem';
import type { EventVisibility } from '@/domain/events/access/eventVisibility';
import type { CreatorMediaAssetStatus } from '@/domain/media/creatorMediaStatus';
import { type CapturedMediaPublishMode, isHighlightPublishMode } from '@/domain/media/mediaBuckets';
import { resolveCapturedMediaSuccessTitle } from '@/domain/media/publishModes';

import type { CapturedMediaSurface } from './capturedMediaSurfaces';

export type CreatePublishOutcome = {
  title: string;
  serverStatus: 'synced' | 'local_only' | 'failed' | 'not_attempted';
  userMessage?: string;
  publishKind?: 'pulse_clip' | 'pulse_post' | 'live_session' | 'event';
  pendingReview?: boolean;
  isPostponed?: boolean;
  /** Set if the content is already public, so that the member can ask to promote it. */
  promotable?: { contentType: PromotableContentType; contentId: string };
  originSurface?: string;

  localEventId?: string;
  serverEventId?: string;
  professionalEntityLinkStatus?: string;
  serverPostId?: string;
  /** Absent means everyone. */
  postVisibility?: EventVisibility | 'guests' | 'following_guests';

  serverClipId?: string;
  captureMode?: CapturedMediaPublishMode;
  contentKind?: 'story' | 'clip';
  mediaType?: 'image' | 'video';
  /** The capture's file on this device, because the server's copy isn't ready yet. */
  mediaUrl?: string;
  caption?: string;
  creatorName?: string;
  creatorId?: string;
  placeId?: string;
  visibleSurfaces?: CapturedMediaSurface[];

  liveSessionId?: string;
  /** "live" while the session runs. */
  liveSessionStatus?: string;

  creatorMediaAssetId?: string;
  creatorMediaAssetStatus?: CreatorMediaAssetStatus;
};

export function inferOutcomeContentFields({
  contentKind,
  mode,
  mediaType,
}: {
  contentKind?: 'story' | 'clip';
  mode?: CapturedMediaPublishMode;
  mediaType?: string;
}): { contentKind: 'story' | 'clip'; mediaType: 'image' | 'video' } {
  const isScene = mode === 'scene';
  const type = trimToLowerCase(mediaType);
  const isImage = type === 'image' || type === 'photo' || (type !== 'video' && isScene);
  return {
    contentKind: contentKind ?? (isScene ? 'story' : 'clip'),
    mediaType: isImage ? 'image' : 'video',
  };
}

export function buildCapturedMediaSuccessOutcome({
  mode,
  mediaType,
  clipId,
  surfaces,
  creatorMediaAssetStatus = 'queued',
  ...links
}: {
  mode: CapturedMediaPublishMode;
  mediaType: 'photo' | 'video';
  clipId: string;
  surfaces: CapturedMediaSurface[];
} & Pick<
  CreatePublishOutcome,
  | 'mediaUrl'
  | 'caption'
  | 'creatorName'
  | 'creatorId'
  | 'placeId'
  | 'liveSessionId'
  | 'creatorMediaAssetId'
  | 'creatorMediaAssetStatus'
  | 'originSurface'
>): CreatePublishOutcome {
  return {
    ...links,
    ...inferOutcomeContentFields({ mode, mediaType }),
    title: resolveCapturedMediaSuccessTitle(mode),
    serverStatus: 'synced',
    publishKind: 'pulse_clip',
    pendingReview: true,
    serverClipId: clipId,
    captureMode: mode,
    visibleSurfaces: surfaces,
    creatorMediaAssetStatus,
  };
}

export type CreateSuccessVariant =
  | 'live_session'
  | 'pulse_post'
  | 'event'
  | 'pulse_highlight'
  | 'live_clip'
  | 'photo_scene'
  | 'scene_clip';

export function resolveOutcomeEventId({ serverEventId, localEventId }: CreatePublishOutcome): string | null {
  return firstNonBlank(serverEventId, localEventId);
}

export function resolveCreateSuccessVariant(outcome: CreatePublishOutcome): CreateSuccessVariant {
  const { publishKind, captureMode } = outcome;
  if (publishKind === 'live_session' || publishKind === 'pulse_post') return publishKind;
  if (publishKind === 'event' || (publishKind !== 'pulse_clip' && resolveOutcomeEventId(outcome)))
    return 'event';
  if (captureMode && isHighlightPublishMode(captureMode)) return 'pulse_highlight';
  if (captureMode === 'live_clip' && trimToNull(outcome.liveSessionId)) return 'live_clip';

  const { contentKind, mediaType } = inferOutcomeContentFields({ ...outcome, mode: captureMode });
  return contentKind === 'story' && mediaType === 'image' ? 'photo_scene' : 'scene_clip';
}
