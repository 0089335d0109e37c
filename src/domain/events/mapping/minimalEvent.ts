import { nowIso } from '@/core/time/instants';

import type { DiscoveryEvent } from '../discoveryEvent';
import { parseOptionalString } from '../rowValues';
import type { WatchEventRow } from '../watchEventRow';

/** Converts a row to an event with just enough data to match it against follows. Don't show such an event. */
export function mapWatchEventRowToEvent(row: WatchEventRow): DiscoveryEvent | null {
  const id = parseOptionalString(row.id);
  if (!id) return null;

  const venueName = parseOptionalString(row.venue_name) ?? 'Venue';
  return {
    id,
    title: parseOptionalString(row.title) ?? 'Event',
    description: '',
    tags: [],
    category: 'community',
    startTime: parseOptionalString(row.starts_at) ?? nowIso(),
    image: '',
    goingCount: 0,
    venue: {
      id: parseOptionalString(row.watch_place_id) ?? `venue-${venueName}`,
      name: venueName,
      verified: false,
      type: 'bar',
      location: {
        coordinates: [0, 0],
        address: venueName,
        city: parseOptionalString(row.city_name) ?? 'City',
        country: 'US',
      },
    },
  };
}
