/*
 * Turns discovery events into what a map draws: one pin for an event, or one cluster for a city.
 * Both builders take coordinates from the event's venue, so an event has to carry a venue with a
 * location.
 */
import { groupBy } from '@/core/values/lists';
import type { DiscoveryEvent, LatLngTuple } from '@/domain/events/discoveryEvent';
import { dominantCategoryFromEvents } from '@/domain/globe/clusters/cityClusters';

import type { CityCluster } from './clusters/mapClusters';

/** One scene of an event. An event can have several. */
export interface EventMapMarker {
  id: string;
  eventId: string;
  type: 'live_event' | 'people_crowd' | 'watch_party' | 'fan_zone' | 'bar_pub' | 'food';
  coordinates: LatLngTuple;
  title: string;
  /** People. */
  count: number;
}

/**
 * A category without an entry here becomes a live_event pin in buildMapPinsFromEvents.
 */
const MARKER_TYPES_BY_CATEGORY: ReadonlyMap<string, EventMapMarker['type']> = new Map([
  ['fan_zone', 'fan_zone'],
  ['watch_party', 'watch_party'],
  ['food', 'food'],
  ['nightlife', 'people_crowd'],
  ['music', 'people_crowd'],
  ['festival', 'people_crowd'],
]);

export function buildMapPinsFromEvents(events: readonly DiscoveryEvent[]): EventMapMarker[] {
  return events.map(({ id, category, venue, title, goingCount }) => ({
    id: `pin_${id}`,
    eventId: id,
    type: MARKER_TYPES_BY_CATEGORY.get(category) ?? 'live_event',
    coordinates: venue.location.coordinates,
    title,
    count: goingCount,
  }));
}

/** Groups by the venue's city name, so it serves events that have no city key. */
export function buildCityClustersFromEvents(events: readonly DiscoveryEvent[]): CityCluster[] {
  // Slicing to one member places the cluster at its first event's venue, not at a centre, and a
  // group without members would yield no cluster. The id joins the lower-cased words: 'New York'
  // becomes city_new_york.
  return [...groupBy(events, ({ venue }) => venue.location.city)].flatMap(([name, members]) =>
    members.slice(0, 1).map((first) => ({
      id: `city_${name.toLowerCase().replace(/\s+/g, '_')}`,
      name,
      coordinates: first.venue.location.coordinates,
      eventCount: members.length,
      dominantCategory: dominantCategoryFromEvents(members),
    })),
  );
}
