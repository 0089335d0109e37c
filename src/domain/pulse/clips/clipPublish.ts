/*
 * Builds the two database rows for publishing a clip or a story: the row of the clip itself, and
 * the row that shows it as an activity. Both builders only return an object and leave the writing
 * to the caller. The clip row takes its expiry time from the clock, so it should be built when the
 * clip is published. The activity row needs the clip's id, so that id must exist first.
 */
import type { Json, TablesInsert } from '@/core/backend/database.generated';
import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { currentTime } from '@/core/time/clock';
import { toIso } from '@/core/time/instants';
import { type CapturedMediaPublishMode, isHighlightPublishMode } from '@/domain/media/mediaBuckets';
import { storyExpiresAtFromCreatedAt } from '@/domain/stories/storySurface';

export const MAX_CAPTION_LENGTH = 500;

export type PulseClipInput = {
  cityKey: string;
  contentKind: 'story' | 'clip';
  visibility: string;
  isHighlight: boolean;
  caption?: string;
  eventId?: string;
  placeId?: string;
  matchId?: string;
  teamId?: string;
  countryCode?: string;
  liveSessionId?: string;

  // These fields are only stored as metadata.
  mediaType: string;
  sourceCategory: string;
  source: string;
  clipType: CapturedMediaPublishMode;
};

/**
 * Goes into both the column and the metadata of a highlight, so one constant keeps the two equal.
 */
const HIGHLIGHT_REASON = 'trending';

/**
 * Spreading `false` adds nothing, so the three highlight keys are absent from other clips, while a
 * missing match, team or country is stored as null.
 */
function buildClipMetadata(input: PulseClipInput): Record<string, Json> {
  return {
    ...(input.isHighlight && { is_highlight: true, highlight_score: 1, highlight_reason: HIGHLIGHT_REASON }),
    city_key: input.cityKey,
    match_id: input.matchId ?? null,
    team_id: input.teamId ?? null,
    country_code: input.countryCode ?? null,
    media_type: input.mediaType,
    category: input.sourceCategory,
    source: input.source,
    // A published clip is a recording, even if it belongs to a live broadcast or its caption begins with "Live from".
    is_live: false,
    clip_type: input.clipType,
    world_cup_context: input.sourceCategory === 'world_cup_story_clip',
  };
}

/** The server adds the author, the file and the status. */
export function buildPulseClipRow(input: PulseClipInput) {
  // The caption is trimmed before the cut, so that spaces at its start don't use up the limit, and
  // again after it. If character 500 of a longer caption is a space, at most 499 characters are
  // stored. A live session id that isn't a UUID becomes null.
  return {
    city_key: input.cityKey.trim(),
    event_id: trimToNull(input.eventId),
    place_id: trimToNull(input.placeId),
    match_id: trimToNull(input.matchId),
    team_id: trimToNull(input.teamId),
    country_code: trimToNull(input.countryCode),
    live_session_id: isUuid(input.liveSessionId?.trim()) ? trimToNull(input.liveSessionId) : null,
    content_kind: input.contentKind,
    caption: trimToNull(trimToNull(input.caption)?.slice(0, MAX_CAPTION_LENGTH)),
    visibility: input.visibility,
    is_highlight: input.isHighlight,
    highlight_reason: input.isHighlight ? HIGHLIGHT_REASON : null,
    expires_at: storyExpiresAtFromCreatedAt(toIso(currentTime())),
    metadata: buildClipMetadata(input),
  };
}

export type PulseClipActivity = Pick<
  PulseClipInput,
  'cityKey' | 'eventId' | 'placeId' | 'contentKind' | 'clipType' | 'caption'
> & { clipId: string };

export function buildPulseClipActivityRow(clip: PulseClipActivity, actorId: string) {
  const { clipId, cityKey, contentKind, clipType } = clip;
  // A clip counts as a highlight in any publish mode, a story only in a highlight mode. This
  // decides just the summary of a post without a caption.
  const isHighlight = contentKind === 'clip' || isHighlightPublishMode(clipType);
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
      clip_type: clipType,
      publish_semantic: `${clipType}_posted`,
    },
  } satisfies TablesInsert<'pulse_activity'>;
}
