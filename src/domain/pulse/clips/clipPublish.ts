import type { Json, TablesInsert } from '@/core/backend/database.generated';
import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { toIso } from '@/core/time/instants';
import { isCreatorMediaPlaceholderUrl } from '@/domain/media/creatorMediaStatus';
import { type CapturedMediaPublishMode, isHighlightPublishMode } from '@/domain/media/mediaBuckets';
import { persistableRemoteMediaUrl } from '@/domain/media/mediaUri';
import { storyExpiresAtFromCreatedAt } from '@/domain/stories/storySurface';

const MAX_CAPTION_LENGTH = 500;

export type CreatePulseClipInput = {
  cityKey: string;
  /** The placeholder of an upload, or a web address. The latter waits for a moderator. */
  mediaUrl: string;
  mediaPath?: string;
  thumbnailUrl?: string;
  creatorMediaAssetId?: string;
  contentKind?: 'story' | 'clip';
  caption?: string;
  visibility?: string;
  eventId?: string;
  placeId?: string;
  matchId?: string;
  teamId?: string;
  countryCode?: string;
  liveSessionId?: string;
  isHighlight?: boolean;
  highlightReason?: string;
  /** The same for every attempt of one publish. */
  clientPublishId?: string;
  abortSignal?: AbortSignal;

  // Only told to readers.
  mediaType?: string;
  sourceCategory?: string;
  source?: string;
  isLive?: boolean;
  goLiveStatus?: string;
  clipType?: CapturedMediaPublishMode;
};

export function resolveClipMediaUrl(mediaUrl: string | null | undefined): string | null {
  return isCreatorMediaPlaceholderUrl(mediaUrl)
    ? trimToNull(mediaUrl)
    : (persistableRemoteMediaUrl(mediaUrl) ?? null);
}

function buildClipMetadata(input: CreatePulseClipInput, publishId: string): Record<string, Json> {
  const highlightReason = input.highlightReason ?? 'trending';
  return {
    ...(input.isHighlight && { is_highlight: true, highlight_score: 1, highlight_reason: highlightReason }),
    city_key: input.cityKey,
    match_id: input.matchId ?? null,
    team_id: input.teamId ?? null,
    country_code: input.countryCode ?? null,
    media_type: input.mediaType ?? 'video',
    media_path: input.mediaPath ?? null,
    category: input.sourceCategory ?? null,
    source: input.source ?? null,
    is_live: input.isLive ?? false,
    go_live_status: input.goLiveStatus ?? null,
    clip_type: input.clipType ?? null,
    client_publish_id: publishId,
    world_cup_context: input.sourceCategory === 'world_cup_story_clip',
  };
}

/** The server sets the clip's status and score, and the address of an upload that is published already. */
export function buildPulseClipRow(
  input: CreatePulseClipInput,
  { creatorId, mediaUrl, publishId }: { creatorId: string; mediaUrl: string; publishId: string },
) {
  return {
    city_key: input.cityKey.trim(),
    event_id: trimToNull(input.eventId),
    place_id: trimToNull(input.placeId),
    match_id: trimToNull(input.matchId),
    team_id: trimToNull(input.teamId),
    country_code: trimToNull(input.countryCode),
    live_session_id: isUuid(input.liveSessionId?.trim()) ? trimToNull(input.liveSessionId) : null,
    media_path: trimToNull(input.mediaPath),
    creator_id: creatorId,
    content_kind: input.contentKind ?? 'story',
    media_url: mediaUrl,
    thumbnail_url: input.thumbnailUrl ?? null,
    caption: trimToNull(trimToNull(input.caption)?.slice(0, MAX_CAPTION_LENGTH)),
    visibility: input.visibility ?? 'public',
    creator_media_asset_id: trimToNull(input.creatorMediaAssetId),
    is_highlight: input.isHighlight === true,
    highlight_reason: input.isHighlight ? (input.highlightReason ?? 'trending') : null,
    expires_at: storyExpiresAtFromCreatedAt(toIso(Date.now())),
    metadata: buildClipMetadata(input, publishId),
  } satisfies TablesInsert<'pulse_clips'>;
}

export type PulseClipActivity = Pick<
  CreatePulseClipInput,
  'cityKey' | 'eventId' | 'placeId' | 'contentKind' | 'clipType'
> & { clipId: string; caption?: string | null };

export function buildPulseClipActivityRow(clip: PulseClipActivity, actorId: string) {
  const { clipId, cityKey, contentKind, clipType } = clip;
  const isHighlight = contentKind === 'clip' || (clipType !== undefined && isHighlightPublishMode(clipType));
  const toId = (id: string | undefined) => (isUuid(id?.trim()) ? trimToNull(id) : null);
  return {
    event_id: toId(clip.eventId),
    place_id: toId(clip.placeId),
    actor_user_id: actorId,
    activity_type: contentKind === 'clip' ? 'clip' : 'story',
    visibility: 'public',
    status: 'active',
    summary: trimToNull(clip.caption) ?? (isHighlight ? 'Posted a Highlight' : 'Posted a Scene'),
    metadata: {
      source_id: clipId,
      clip_id: clipId,
      city_key: cityKey,
      clip_type: clipType ?? null,
      publish_semantic: clipType ? `${clipType}_posted` : null,
    },
  } satisfies TablesInsert<'pulse_activity'>;
}
