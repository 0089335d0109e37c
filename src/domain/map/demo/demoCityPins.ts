/*
 * Builds demo pins from events, merging those at the same venue. The events are narrowed to a
 * city, grouped by venue and reduced to one pin a group. The functions that read the mock events
 * give an empty list unless demo data is enabled.
 */
import { groupBy, sumBy, unique } from '@/core/values/lists';
import { isDemoDataEnabled } from '@/domain/auth/accountPersona';
import { mockEvents } from '@/domain/discovery/demo/mockEvents';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import { MAX_EVENT_CHIPS, resolveEventPinColor } from '../pins/eventPins';
import type { MapPin } from '../pins/mapPin';

function buildVenuePin(events: readonly DiscoveryEvent[]): MapPin | [] {
  const [first] = events;
  // flatMap in buildDemoPins turns this empty array into no pin at all.
  if (!first) return [];

  const { venue } = first;
  const [lat, lng] = venue.location.coordinates;
  const vibeTags = unique(events.flatMap(({ tags }) => tags));
  // The title, start time, color and maybe count come from the first event, so the order of the
  // events decides what the pin shows. The going count, the tags and the number of events cover
  // the whole group.
  return {
    id: `${venue.id}_${first.id}`,
    placeId: venue.id,
    venueName: venue.name,
    cityName: venue.location.city,
    lat,
    lng,
    matchLabel: first.title,
    verification: venue.verified ? 'verified' : 'none',
    verificationLevel: venue.verified ? 2 : 0,
    pinAccentHex: resolveEventPinColor(first.category),
    goingCount: sumBy(events, ({ goingCount }) => goingCount),
    maybeCount: first.maybeCount ?? 0,
    venueEventCount: events.length,
    startsAt: first.startTime,
    vibeTags,
    chipTags: vibeTags.slice(0, MAX_EVENT_CHIPS),
  };
}

/** One pin a venue, without the checks that real events must pass. The city is matched by part of its name. */
export function buildDemoPins(events: readonly DiscoveryEvent[], city = ''): MapPin[] {
  // Both names are put in lower case, so 'york' finds 'New York'.
  const inCity = events.filter(({ venue }) => venue.location.city.toLowerCase().includes(city.toLowerCase()));
  return [...groupBy(inCity, ({ venue }) => venue.id).values()].flatMap(buildVenuePin);
}

export function buildCityMapPinsFromEvents(city?: string): MapPin[] {
  return isDemoDataEnabled() ? buildDemoPins(mockEvents, city) : [];
}

export function fetchMapPinsForCity(city?: string): Promise<MapPin[]> {
  return Promise.resolve(buildCityMapPinsFromEvents(city));
}
