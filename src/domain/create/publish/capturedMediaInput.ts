/*
 * Turns a create draft into the input for publishing one photo or video. The mapping gives up with
 * null if the file, the city or a supported media type is missing. Otherwise it works out the
 * publish mode from the composer's options and adds the links that fit the clip's context. A
 * chosen destination can then be applied to the capture, which rewrites its mode.
 */
import { firstNonBlank, trimToUndefined } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import type { CameraComposerMode, HighlightFormat } from '@/domain/create/composer/composerModes';
import type { CreateDraft } from '@/domain/create/createDraft';
import type { EventVisibility } from '@/domain/events/access/eventVisibility';
import { type CapturedMediaPublishMode, isHighlightPublishMode } from '@/domain/media/mediaBuckets';
import { mapCameraComposerModeToPublishMode } from '@/domain/media/publishModes';

import { isWorldCupStoryClipCreate } from './clipDrafts';

export type PublishDestination = 'scene' | 'highlight' | 'both';

export type PublishCapturedMediaInput = {
  localUri: string;
  mediaType: 'photo' | 'video';
  mode: CapturedMediaPublishMode;
  caption?: string;
  cityKey: string;
  cityName?: string;
  placeId?: string;
  eventId?: string;
  teamId?: string;
  matchId?: string;
  countryCode?: string;
  liveSessionId?: string;
  worldCupContext?: boolean;
  visibility?: EventVisibility;
  /** Also publishes a scene as a highlight. */
  markAsHighlight?: boolean;
};

/**
 * Returns a copy with the other fields unchanged, so the type of the capture passed in is kept.
 */
export function directCapture<Capture extends Pick<PublishCapturedMediaInput, 'mode'>>(
  capture: Capture,
  destination: PublishDestination,
): Capture & { markAsHighlight: boolean } {
  const { mode } = capture;
  // For a clip of a broadcast, the member can't choose a destination.
  if (mode === 'live_clip') return { ...capture, markAsHighlight: false };
  // Both "scene" and "both" publish a scene. For "both", markAsHighlight is what asks for the
  // additional highlight.
  if (destination !== 'highlight') {
    return { ...capture, mode: 'scene', markAsHighlight: destination === 'both' };
  }
  // A capture that already has a highlight mode keeps it, so its format isn't lost. Another mode
  // becomes a plain "highlight".
  return { ...capture, mode: isHighlightPublishMode(mode) ? mode : 'highlight', markAsHighlight: false };
}

export type CapturedMediaPublishOptions = {
  composerMode?: CameraComposerMode;
  highlightFormat?: HighlightFormat;
  publishAsHighlight?: boolean;
};

export function resolvePublishModeFromDraft(
  draft: Pick<CreateDraft, 'liveSessionId'>,
  { composerMode = 'scene', highlightFormat, publishAsHighlight }: CapturedMediaPublishOptions = {},
): CapturedMediaPublishMode {
  const isLiveClip = trimToUndefined(draft.liveSessionId) !== undefined;
  // The mark applies neither to clips of a broadcast nor to the highlight composer. Those go
  // through the mapping below, which also takes the highlight format into account.
  const isMarked = publishAsHighlight && !isLiveClip && composerMode !== 'highlight';
  return isMarked
    ? 'highlight'
    : mapCameraComposerModeToPublishMode(composerMode, { highlightFormat, isLiveClip });
}

/**
 * Passes on just the links that belong to the clip's context, so a place left in the draft isn't
 * published with a team clip.
 */
function pickLinks(
  draft: CreateDraft,
): Pick<PublishCapturedMediaInput, 'placeId' | 'teamId' | 'countryCode'> {
  const { pulseClipContextType, watchPlaceId, teamId, countryCode, worldCupTeamCode } = draft;
  if (pulseClipContextType === 'nearby_venue') return { placeId: watchPlaceId };
  if (pulseClipContextType !== 'team_country') return {};
  // The draft's own countryCode comes first here, and worldCupTeamCode fills in if it is null or
  // undefined.
  return { teamId, countryCode: countryCode ?? worldCupTeamCode };
}

export function mapDraftToPublishCapturedMediaInput(
  draft: CreateDraft,
  options: CapturedMediaPublishOptions = {},
): PublishCapturedMediaInput | null {
  const localUri = trimToUndefined(draft.mediaUrl);
  // The city's name stands in for a blank key. If both are blank, nothing can be published.
  const cityKey = firstNonBlank(draft.cityKey, draft.city);
  const isPhoto = draft.mediaType === 'image';
  if (!localUri || !cityKey || !(isPhoto || draft.mediaType === 'video')) return null;

  // The UUID check comes after the choice: a linkedEventId with text that isn't a UUID leaves
  // eventId undefined, even if backendEventId is valid.
  const eventId = firstNonBlank(draft.linkedEventId, draft.backendEventId);
  // The order of the fields matters for countryCode. It starts as worldCupTeamCode, and the links
  // spread after it replace it in a "team_country" context. With a countryCode of "MX" and a
  // worldCupTeamCode of "US", that context gives "MX" and the others give "US".
  return {
    localUri,
    mediaType: isPhoto ? 'photo' : 'video',
    mode: resolvePublishModeFromDraft(draft, options),
    caption: trimToUndefined(draft.description),
    cityKey,
    cityName: trimToUndefined(draft.city),
    eventId: isUuid(eventId) ? eventId : undefined,
    countryCode: draft.worldCupTeamCode,
    ...pickLinks(draft),
    matchId: draft.matchId,
    liveSessionId: draft.liveSessionId,
    worldCupContext: isWorldCupStoryClipCreate(draft),
    visibility: draft.visibility,
  };
}
