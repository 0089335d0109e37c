/*
 * Holds a fixed set of map markers and finds those that belong to one event. The compact rows are
 * expanded once, when the module loads, into full markers with ids built from their position and
 * event number.
 */
import type { LatLngTuple } from '@/domain/events/discoveryEvent';

import type { EventMapMarker } from '../eventMarkers';

/**
 * Positions are latitude first, then longitude. Rows may share an event number, which gives that
 * event several markers. The order matters, because a marker's id comes from its place in the
 * list: the fifteenth row, for event 10, becomes 'pin_15' with the eventId 'event_10'. Adding rows
 * at the end keeps the existing ids.
 */
const ROWS: [event: number, type: EventMapMarker['type'], title: string, count: number, at: LatLngTuple][] = [
  // New York
  [1, 'live_event', 'Rooftop set', 420, [40.7223, -73.9575]],
  [1, 'people_crowd', 'Waterfront crowd', 1800, [40.7263, -73.9645]],
  [2, 'watch_party', 'Derby watch party', 260, [40.7163, -73.9545]],
  [3, 'food', 'Night market', 900, [40.7313, -73.9525]],
  [2, 'bar_pub', 'Corner pub', 45, [40.7193, -73.9685]],
  [4, 'fan_zone', 'Harbor fan zone', 8400, [40.7343, -73.9595]],
  // Los Angeles
  [5, 'fan_zone', 'Downtown fan zone', 15200, [34.0522, -118.2437]],
  [5, 'people_crowd', 'March to the match', 3100, [34.0562, -118.2507]],
  [6, 'food', 'Taco row', 340, [34.0462, -118.2407]],
  [7, 'live_event', 'Warehouse show', 760, [34.0612, -118.2387]],
  // Miami
  [8, 'live_event', 'Sunset session', 680, [25.7907, -80.2]],
  [8, 'bar_pub', 'Courtyard bar', 120, [25.7947, -80.207]],
  [9, 'watch_party', 'Bayside watch party', 540, [25.7847, -80.197]],
  [9, 'food', 'Food truck yard', 230, [25.7997, -80.195]],
  // São Paulo
  [10, 'watch_party', 'Avenue screening', 5200, [-23.5505, -46.6333]],
  [10, 'people_crowd', 'Samba circle', 980, [-23.5465, -46.6403]],
  [10, 'bar_pub', 'Supporters’ boteco', 85, [-23.5565, -46.6303]],
  // Mexico City
  [11, 'fan_zone', 'Plaza fan zone', 12600, [19.4326, -99.1332]],
  [12, 'food', 'Street food fair', 1400, [19.4366, -99.1402]],
  [11, 'watch_party', 'Cantina watch party', 150, [19.4266, -99.1302]],
  [13, 'live_event', 'Cumbia night', 610, [19.4416, -99.1282]],
  // London
  [14, 'bar_pub', 'Matchday pub', 190, [51.5074, -0.1278]],
  [14, 'watch_party', 'Park screening', 2300, [51.5114, -0.1348]],
  [15, 'live_event', 'Basement gig', 310, [51.5014, -0.1248]],
];

/** Invented scenes, for demo personas only. */
export const mockMapPins: readonly EventMapMarker[] = ROWS.map(
  ([event, type, title, count, coordinates], index) => ({
    id: `pin_${index + 1}`,
    eventId: `event_${event}`,
    type,
    coordinates,
    title,
    count,
  }),
);

/**
 * Expects the full id, such as 'event_10', and not the bare number. An unknown id gives an empty
 * list, and the markers found are the same objects as in mockMapPins, not copies.
 */
export function getPinsByEventId(eventId: string): EventMapMarker[] {
  return mockMapPins.filter((marker) => marker.eventId === eventId);
}
