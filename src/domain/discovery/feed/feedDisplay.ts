/*
 * Decides which events the feed lists after filtering. If the filters leave nothing although
 * events were loaded, it either reports that deliberate filters hide them or falls back to the
 * unfiltered events. Both lists go through the same step, which drops events that no longer belong
 * in the main feed and moves featured ones to the front.
 */
import { currentDate } from '@/core/time/clock';
import { uniqueBy } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isMainFeedEvent } from '@/domain/events/time/eventTimeStatus';

import { hasIntentionalHomeEventFilters, type HomeEventFilterOptions } from '../filters/homeFilters';

type Events = readonly DiscoveryEvent[];

/**
 * Puts the featured events first and keeps the ranking of the others. `filterMainFeedEvents` would sort them by time.
 */
function listFeaturedFirst(events: Events, featuredEvents: Events): DiscoveryEvent[] {
  const now = currentDate();
  const current = events.filter((event) => isMainFeedEvent(event, now));
  // A featured event must also be in the current list, or it would get round the filters. With
  // current A, B, C and featured C, D, the joined list is C, A, B, C, and `uniqueBy` then removes
  // the repeated id.
  const ids = new Set(current.map(({ id }) => id));
  return uniqueBy([...featuredEvents.filter(({ id }) => ids.has(id)), ...current], ({ id }) => id);
}

export function resolveEventsFeedDisplay(feed: {
  events: Events;
  featuredEvents: Events;
  filteredEvents: Events;
  filterOptions: HomeEventFilterOptions;
}): { displayEvents: DiscoveryEvent[]; usingDiscoveryFallback: boolean; isHiddenByFilters: boolean } {
  const displayEvents = listFeaturedFirst(feed.filteredEvents, feed.featuredEvents);
  const plain = { displayEvents, usingDiscoveryFallback: false, isHiddenByFilters: false };
  if (displayEvents.length > 0 || feed.events.length === 0) return plain;
  if (hasIntentionalHomeEventFilters(feed.filterOptions)) return { ...plain, isHiddenByFilters: true };
  // The fallback list can still be empty if none of the loaded events is current, yet
  // usingDiscoveryFallback stays true.
  return {
    ...plain,
    displayEvents: listFeaturedFirst(feed.events, feed.featuredEvents),
    usingDiscoveryFallback: true,
  };
}
