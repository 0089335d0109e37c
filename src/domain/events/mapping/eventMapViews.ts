import { groupBy } from '@/core/values/lists';
import type { DiscoveryEvent, LatLngTuple } from '../discoveryEvent';

export interface EventMapMarker {
  id: string;
  eventId: string;
  type: 'live_event' | 'people_crowd' | 'watch_party' | 'fan_zone' | 'bar_pub' | 'food';
  coordinates: LatLngTuple;
  title: string;
  count: number;
}

/** The part of a city's map cluster that its events alone decide. */
export interface EventCityCluster {
  id: string;
  name: string;
  coordinates: LatLngTuple;
  eventCount: number;
  dominantCategory: string;
}

const MARKER_TYPES = new Map<string, EventMapMarker['type']>([
  ['fan_zone', 'fan_zone'],
  ['watch_party', 'watch_party'],
  ['food', 'food'],
  ['nightlife', 'people_crowd'],
  ['music', 'people_crowd'],
  ['festival', 'people_crowd'],
]);

export function buildMapPinsFromEvents(events: readonly DiscoveryEvent[]): EventMapMarker[] {
  return events.map((event) => ({
    id: `pin_${event.id}`,
    eventId: event.id,
    type: MARKER_TYPES.get(event.category) ?? 'live_event',
    coordinates: event.venue.location.coordinates,
    title: event.title,
    count: event.goingCount,
  }));
}

/** On a tie, the category that came first. */
function findDominantCategory(events: readonly DiscoveryEvent[]): string {
  const groups = [...groupBy(events, (event) => event.category)];
  return groups.reduce((best, group) => (group[1].length > best[1].length ? group : best))[0];
}

export function buildCityClustersFromEvents(events: readonly DiscoveryEvent[]): EventCityCluster[] {
  return [...groupBy(events, (event) => event.venue.location.city)].map(([name, cityEvents]) => ({
    id: `city_${name.toLowerCase().replace(/\s+/g, '_')}`,
    name,
    coordinates: cityEvents[0]?.venue.location.coordinates ?? [0, 0],
    eventCount: cityEvents.length,
    dominantCategory: findDominantCategory(cityEvents),
  }));
}
