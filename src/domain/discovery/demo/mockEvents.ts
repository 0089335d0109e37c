/*
 * Turns a small table of rows into complete events once, when the module loads. Start and end
 * times are offsets from that moment, so the list looks current at each launch of the app.
 */
import { deviceTime } from '@/core/time/clock';
import { HOUR_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';
import type { DiscoveryEvent, LatLngTuple, VenuePresentationType } from '@/domain/events/discoveryEvent';

// Invented events, used only for demo accounts.

type MockRow = [
  title: string,
  category: string,
  startsInHours: number,
  venueName: string,
  venueType: VenuePresentationType,
  coordinates: LatLngTuple,
];

/**
 * A negative offset means that the event has already begun: the first row starts one hour before
 * loading and, as each event lasts three hours, ends two hours after it.
 */
const ROWS: MockRow[] = [
  ['Golden Hour Rooftop Set', 'music', -1, 'Skyline Terrace', 'rooftop', [40.7223, -73.9575]],
  ['Derby Day Watch Party', 'watch_party', 2, 'The Corner Flag', 'bar', [40.7265, -73.9855]],
  ['Night Market Bites', 'food', 5, 'Canal Yard', 'other', [40.7191, -74.0011]],
  ['Basement House Session', 'nightlife', 8, 'Low Ceiling', 'club', [40.7061, -73.9227]],
  ['Open Studios Walk', 'art', 26, 'Foundry Lofts', 'other', [40.7447, -73.9485]],
];

/**
 * Read once, so that all rows share one base time and their gaps stay exact.
 */
const loadedAt = deviceTime();

/**
 * Ids come from the row's position. A row inserted in the middle therefore changes the ids of the
 * rows after it.
 */
export const mockEvents: readonly DiscoveryEvent[] = ROWS.map(
  ([title, category, startsInHours, name, type, coordinates], index) => ({
    id: `evt_demo_${index + 1}`,
    source: 'mock',
    title,
    category,
    tags: [],
    image: '',
    startTime: toIso(loadedAt + startsInHours * HOUR_MS),
    endTime: toIso(loadedAt + (startsInHours + 3) * HOUR_MS),
    cityKey: 'nyc-new-jersey',
    venue: {
      id: `venue_demo_${index + 1}`,
      name,
      type,
      verified: false,
      location: { coordinates, address: '', city: 'New York', state: 'NY', country: 'USA' },
    },
    goingCount: 0,
  }),
);
