/*
 * Picks the few reasons to show for recommending an event, as translation keys. Facts come from
 * the event's tags, trust signals and pulse, and the member's side comes from the context.
 */
import { currentDate } from '@/core/time/clock';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { normalizeEventTrustSignals } from '@/domain/events/trust/trustSignals';

import { buildPulseSummaryForEvent } from './crowdLevel';
import { normalizeSceneTags, type SceneTag } from './sceneTags';

export interface SceneRecommendationContext {
  isExplorationPick?: boolean;
  followedVenueIds?: readonly string[];
  wantedTags?: readonly SceneTag[];
  isTravelCity?: boolean;
}

export function buildSceneRecommendationReasons(
  event: DiscoveryEvent,
  context: SceneRecommendationContext = {},
  limit = 2,
  now = currentDate(),
) {
  const tags = normalizeSceneTags(event);
  const shared = tags.filter((tag) => context.wantedTags?.includes(tag));
  // The order is the priority, since only the first reasons that hold are kept. With the default
  // limit of 2, a live pulse shows only if at most one earlier reason holds.
  const reasons = [
    ['outsideUsualPicks', context.isExplorationPick],
    ['followedNeighborhood', context.followedVenueIds?.some((id) => id === event.watchPlaceId)],
    [shared.includes('low_key') ? 'likesLowKey' : 'matchesVibe', shared.length > 0],
    ['watchPartyNearYou', tags.includes('watch_party')],
    ['travelCity', context.isTravelCity],
    ['localPickNearYou', normalizeEventTrustSignals(event).isLocalPick || tags.includes('local_favorite')],
    ['pulseActiveLive', buildPulseSummaryForEvent(event, now) !== null],
  ] as const;
  return reasons
    .filter(([, holds]) => holds)
    .slice(0, limit)
    .map(([name]) => ({ key: `sceneFit.reasons.${name}` as const }));
}
