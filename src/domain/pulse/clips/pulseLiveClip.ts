import type { Tables } from '@/core/backend/database.generated';
import { firstNonBlank, trimToEmpty, trimToNull, trimToUndefined } from '@/core/text/trim';
import { readBoolean, readOneOf, readRecord, type UnknownRecord } from '@/core/values/read';
import { getSupportedCity } from '@/domain/geography/supportedCities';

import { readCount } from '../cards/pulseCounts';
import { inferPulseClipIsLive, inferSceneMediaType } from '../sceneClassification';

export const PULSE_CLIP_FALLBACK_CREATOR_NAME = 'Community Creator';

export type PulseClipRow = Tables<'pulse_clips'>;

export type PulseClipVideo = {
  videoMomentId?: string;
  youtubeVideoId?: string;
  embedUrl?: string;
  watchUrl?: string;
  cityKey?: string;
  matchId?: string;
  teamIds?: string[];
  sourceRail?: string;
  pipelineSourceType?: string;
  isOfficial?: boolean;
  /** True while the stream is running. The live list also has streams that are only announced. */
  isStreaming?: boolean;
};

/** A tile: a member's clip or story, a live session, a video, or an event in place of a clip. */
export type PulseLiveClip = {
  id: string;
  /** For a member's clip, its caption or a substitute, such as "Scene". */
  title: string;
  caption?: string;
  /** For a member's video, this is the video itself, and `thumbnailUrl` is its poster. */
  imageUrl: string;
  thumbnailUrl?: string;
  mediaType?: 'image' | 'video';
  contentKind?: 'clip' | 'story';
  sourceLabel: string;
  sourceType?: 'clip';
  isHighlight?: boolean;
  /** A member's own upload that is public and has passed its review. */
  publicDiscoveryEligible?: boolean;
  derivedFromEvent?: boolean;
  /** True if people are at the event that the tile shows, or are going to it. */
  hasCrowd?: boolean;
  youtube?: PulseClipVideo;

  isLive: boolean;
  liveSessionId?: string;
  lastHeartbeatAt?: string;
  viewCount: number;
  /** True if the app can't know the views. Then `viewCount` is an estimate for ranking, and isn't shown. */
  hasUnknownViews?: boolean;
  commentCount?: number;
  clipCount?: number;

  creatorId?: string;
  creatorName?: string;
  creatorAvatarUrl?: string;
  eventId?: string;
  venueId?: string;
  city: string;
  cityKey?: string;
  neighborhood?: string;

  createdAt: string;
  expiresAt?: string;
  /** The uploaded file of a clip that was published a moment ago. */
  assetId?: string;
  visibility?: string;
  status?: string;
  moderation?: { moderationStatus: string };
};

function isPublicUpload(row: UnknownRecord, metadata: UnknownRecord): boolean {
  return (
    row.visibility === 'public' &&
    row.status === 'active' &&
    row.moderation_status === 'active' &&
    row.hidden_by_owner !== true &&
    metadata.source === 'user_created'
  );
}

export function mapBackendClipToPulseLiveClip(row: UnknownRecord): PulseLiveClip | null {
  const id = trimToNull(row.id);
  const imageUrl = firstNonBlank(row.media_url, row.thumbnail_url);
  if (!id || !imageUrl) return null;

  const metadata = readRecord(row.metadata);
  const caption = trimToNull(row.caption);
  const contentKind = readOneOf(row.content_kind, ['clip', 'story']) ?? 'story';
  const liveSessionId = trimToUndefined(row.live_session_id);
  const cityKey = trimToUndefined(row.city_key);
  const city = (cityKey && getSupportedCity(cityKey)?.city) ?? '';
  const mediaType = inferSceneMediaType({ mediaType: trimToNull(metadata.media_type), contentKind });

  return {
    id,
    title: caption ?? (contentKind === 'clip' ? 'Highlight' : 'Scene'),
    caption: caption ?? undefined,
    imageUrl,
    thumbnailUrl: trimToUndefined(row.thumbnail_url),
    mediaType: mediaType === 'image' ? 'image' : 'video',
    contentKind,
    sourceLabel: city || 'Pulse',
    sourceType: 'clip',
    isHighlight: row.is_highlight === true,
    publicDiscoveryEligible: isPublicUpload(row, metadata),
    isLive: inferPulseClipIsLive({
      isLive: readBoolean(metadata.is_live) ?? undefined,
      liveSessionId,
      caption,
    }),
    liveSessionId,
    viewCount: readCount(row.view_count),
    commentCount: readCount(row.comment_count),
    creatorId: trimToUndefined(row.creator_id),
    creatorName: PULSE_CLIP_FALLBACK_CREATOR_NAME,
    eventId: trimToUndefined(row.event_id),
    venueId: trimToUndefined(row.place_id),
    city,
    cityKey,
    createdAt: trimToEmpty(row.created_at),
    expiresAt: trimToUndefined(row.expires_at),
    visibility: trimToUndefined(row.visibility),
    status: trimToUndefined(row.status),
    moderation: { moderationStatus: trimToNull(row.moderation_status) ?? 'active' },
  };
}
