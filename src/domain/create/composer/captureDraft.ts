import { trimToEmpty, trimToUndefined } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import type { CreateDraft } from '@/domain/create/createDraft';
import { buildInitialDraft } from '@/domain/create/initialDraft';
import type { EventVisibility } from '@/domain/events/access/eventVisibility';
import { MAX_CAPTION_LENGTH } from '@/domain/pulse/clips/clipPublish';

import type { CapturedMedia } from './capturedMedia';
import { type CameraComposerRouteParams, isWorldCupCameraComposerContext } from './composerRoute';

/** A clip stores the overlay text and the caption as one text, on separate lines. */
export const MAX_OVERLAY_LENGTH = 120;
export const MAX_CAPTURE_CAPTION_LENGTH = MAX_CAPTION_LENGTH - MAX_OVERLAY_LENGTH - 1;

/** A clip has only one kind of context, even if it has several links. */
function resolveContextType({
  watchPlaceId,
  teamId,
  worldCupTeamCode,
  matchId,
  linkedEventId,
}: Partial<CreateDraft>): CreateDraft['pulseClipContextType'] {
  if (watchPlaceId) return 'nearby_venue';
  if (teamId || worldCupTeamCode) return 'team_country';
  if (matchId) return 'world_cup_match';
  return linkedEventId ? 'current_event' : 'city_pulse';
}

const toId = (value: string | undefined) => (isUuid(value?.trim()) ? trimToUndefined(value) : undefined);

/** Builds a separate draft, so that the member's unfinished event stays as it is. */
export function buildDraftForPublish(capture: {
  route: Pick<
    CameraComposerRouteParams,
    'context' | 'liveSessionId' | 'placeId' | 'eventId' | 'teamId' | 'matchId'
  >;
  city: { cityKey: string; cityName: string };
  media: CapturedMedia | null;
  caption: string;
  overlayText: string;
  visibility: EventVisibility;
}): CreateDraft {
  const { route, city, media, visibility } = capture;
  const teamId = toId(route.teamId);
  const links = {
    linkedEventId: toId(route.eventId),
    watchPlaceId: toId(route.placeId),
    matchId: toId(route.matchId),
    teamId,
    // Some links to the composer pass a national team's code as the team id.
    worldCupTeamCode: teamId ? undefined : trimToUndefined(route.teamId),
  };
  return {
    ...buildInitialDraft(),
    ...links,
    publishKind: 'pulse_clip',
    worldCupCreateActionId: isWorldCupCameraComposerContext(route.context) ? 'story_clip' : undefined,
    pulseClipContextType: resolveContextType(links),
    liveSessionId: toId(route.liveSessionId),
    cityKey: city.cityKey,
    city: city.cityName,
    description: [capture.overlayText, capture.caption].map(trimToEmpty).filter(Boolean).join('\n'),
    mediaUrl: media?.uri ?? '',
    mediaType: media?.mediaType ?? 'video',
    visibility,
  };
}

/** The links of a capture that isn't published yet, so that the composer can open it again. */
export function readCaptureLinks(draft: CreateDraft): Partial<CameraComposerRouteParams> {
  return {
    eventId: draft.linkedEventId,
    placeId: draft.watchPlaceId,
    matchId: draft.matchId,
    teamId: draft.teamId ?? draft.worldCupTeamCode,
    liveSessionId: draft.liveSessionId,
    context: draft.worldCupCreateActionId ? 'world_cup' : undefined,
  };
}

export function buildLiveDraft(
  capture: Pick<Parameters<typeof buildDraftForPublish>[0], 'route' | 'city' | 'visibility'>,
): CreateDraft {
  const isWorldCup = isWorldCupCameraComposerContext(capture.route.context);
  return {
    ...buildDraftForPublish({ ...capture, media: null, caption: '', overlayText: '' }),
    worldCupCreateActionId: isWorldCup ? 'go_live' : undefined,
    goLiveVariant: isWorldCup ? 'world_cup' : 'general',
  };
}
