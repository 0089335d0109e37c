/*
 * Splits a list of events into festival hubs and other city events for the home screen, and ranks
 * each group by the user's tastes if weights are given. Hubs never appear among the city events,
 * because both selections use the same hub check.
 */
import { classifyDiscoveryEvent } from '@/domain/events/categories/eventClassification';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { parseOptionalString } from '@/domain/events/rowValues';
import { rankPersonalizedEvents } from '@/domain/ranking/feed/personalizedRanking';
import type { UserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';

import { isFestivalHubEvent } from './festivalHub';

export type FestivalModuleOptions = {
  limitAroundCity?: number;
  weights?: UserDiscoveryWeights;
  rankingSeed?: string;
};
export type FestivalHomeModules = {
  festivalHubs: DiscoveryEvent[];
  primaryHub: DiscoveryEvent | null;
  aroundCity: DiscoveryEvent[];
};

/**
 * Supplies the names that the hub check and the classifier read: the category as eventCategory,
 * and the source ID from the payload.
 */
function toCandidate(event: DiscoveryEvent) {
  return {
    ...event,
    eventCategory: event.category,
    sourceEventId: parseOptionalString(event.sourcePayload?.source_event_id),
  };
}

export const isFestivalHubInFeed = (event: DiscoveryEvent) => isFestivalHubEvent(toCandidate(event));

function isCityEvent(event: DiscoveryEvent): boolean {
  const kind = classifyDiscoveryEvent(toCandidate(event));
  return !isFestivalHubInFeed(event) && kind !== 'ticket_offer' && kind !== 'festival_day_fragment';
}

export function selectFestivalHomeModules(
  events: readonly DiscoveryEvent[],
  { limitAroundCity = 8, weights, rankingSeed = 'home-events' }: FestivalModuleOptions = {},
): FestivalHomeModules {
  function rank(list: DiscoveryEvent[], tag: 'explicit-hubs' | 'inferred-hubs' | 'around') {
    // Without weights, events keep the order of the input.
    if (!weights) return list;
    // The tag is part of the seed, so each of the three lists gets its own.
    const { items, exploreEventIds } = rankPersonalizedEvents(list, {
      weights,
      seed: `${rankingSeed}|festival-${tag}`,
    });
    // For users who are up for random picks, the first exploration event moves to the front of a
    // hub list. City events keep their ranked order.
    const surpriseId = tag !== 'around' && weights.upForRandom ? exploreEventIds[0] : undefined;
    return [...items.filter(({ id }) => id === surpriseId), ...items.filter(({ id }) => id !== surpriseId)];
  }

  const hubs = events.filter(isFestivalHubInFeed);
  // Explicit hubs come before inferred ones whatever their rank, so primaryHub is an inferred hub
  // only if no event has the flag.
  const festivalHubs = [
    ...rank(
      hubs.filter(({ isFestivalHub }) => isFestivalHub),
      'explicit-hubs',
    ),
    ...rank(
      hubs.filter(({ isFestivalHub }) => !isFestivalHub),
      'inferred-hubs',
    ),
  ];
  // City events are ranked before the cut, so the limit keeps the best ones rather than the first
  // in the input. A limit of 0 skips the ranking.
  return {
    festivalHubs,
    primaryHub: festivalHubs[0] ?? null,
    aroundCity:
      limitAroundCity === 0 ? [] : rank(events.filter(isCityEvent), 'around').slice(0, limitAroundCity),
  };
}
