import { isOneOf } from '@/core/values/read';

import { needsBackendLink } from './categoryRules';
import type { CreateDraft } from './createDraft';

type MaybeDraft = Pick<CreateDraft, 'worldCupCreateActionId'> | null | undefined;

export const WORLD_CUP_WATCH_PARTY_EVENT_CATEGORY = 'world_cup_watch_party';
export const FAN_MEETUP_EVENT_CATEGORY = 'fan_meetup';
export const WORLD_CUP_VENUE_PROMO_EVENT_CATEGORY = 'world_cup_venue_promo';
/** The source of events from the World Cup flows. Other events that members create have no source. */
export const USER_CREATED_WATCH_EVENT_SOURCE = 'user_created';

const GATHERINGS = ['fan_meetup', 'fan_zone', 'supporter_gathering'] as const;

export function isWorldCupWatchPartyCreate(draft: MaybeDraft): boolean {
  return draft?.worldCupCreateActionId === 'watch_party';
}

/** Whether the event is a meeting of supporters, which needs no match. */
export function isWorldCupSceneGatheringCreate(draft: MaybeDraft): boolean {
  return isOneOf(draft?.worldCupCreateActionId, GATHERINGS);
}

export function isWorldCupVenuePromoCreate(draft: MaybeDraft): boolean {
  return draft?.worldCupCreateActionId === 'venue_promo';
}

export function showsMatch(draft: CreateDraft): boolean {
  return (
    Boolean(draft.matchId) ||
    isWorldCupWatchPartyCreate(draft) ||
    isWorldCupVenuePromoCreate(draft) ||
    needsBackendLink(draft)
  );
}

export function resolveWorldCupEventCategory(draft: MaybeDraft): string | undefined {
  if (isWorldCupWatchPartyCreate(draft)) return WORLD_CUP_WATCH_PARTY_EVENT_CATEGORY;
  if (isWorldCupSceneGatheringCreate(draft)) return FAN_MEETUP_EVENT_CATEGORY;
  return isWorldCupVenuePromoCreate(draft) ? WORLD_CUP_VENUE_PROMO_EVENT_CATEGORY : undefined;
}
