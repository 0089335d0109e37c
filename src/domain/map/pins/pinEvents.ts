/*
 * Links a map pin to the event its sheet shows and to the id its route uses. The sheet lookup
 * searches the event lists in order and can fall back to a stub built from the pin. That stub uses
 * the venue's id as its own event id, and the route lookup relies on this to tell it from a loaded
 * event.
 */
import { trimToLowerCase } from '@/core/text/trim';
import { nowIso } from '@/core/time/instants';
import { readOneOf } from '@/core/values/read';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import { EVENT_PIN_PREFIX, isEventMapPin, type MapPin } from './mapPin';

const STUB_VENUE_TYPES = ['bar', 'rooftop', 'club', 'restaurant', 'stadium', 'arena'] as const;

/**
 * An empty `placeId` counts as missing, so the id then comes from the pin's own id with the prefix
 * removed.
 */
const venueIdOf = (pin: MapPin) => pin.placeId || pin.id.replace(EVENT_PIN_PREFIX, '');

export function resolveEventForMapPin(pin: MapPin, events: readonly DiscoveryEvent[]): DiscoveryEvent | null {
  // A pin with a `placeId` is settled here: if no event is at that venue the result is null, and
  // the id matching below isn't tried.
  if (pin.placeId) {
    const atVenue = events.filter(({ venue }) => venue.id === pin.placeId);
    // The pin's primary event wins; otherwise the first event at the venue in list order.
    return atVenue.find(({ id }) => id === pin.primaryEventId) ?? atVenue[0] ?? null;
  }
  if (!isEventMapPin(pin)) return null;

  const venueId = venueIdOf(pin);
  // The second test accepts a pin whose id was built from an event's id rather than a venue's.
  return events.find(({ id, venue }) => venue.id === venueId || pin.id === `event:${id}`) ?? null;
}

/** A placeholder for an event that isn't loaded. Its id is the venue's: see `resolveMapPinEventRouteId`. */
export function buildEventStubFromMapPin(pin: MapPin): DiscoveryEvent {
  const id = venueIdOf(pin);
  return {
    id,
    title: pin.matchLabel.trim() || pin.venueName,
    source: 'backend',
    venue: {
      id,
      name: pin.venueName,
      location: {
        coordinates: [pin.lat, pin.lng],
        address: pin.addressDisplay ?? '',
        city: pin.cityName,
        country: 'US',
      },
      verified: pin.verificationLevel > 0,
      type: readOneOf(trimToLowerCase(pin.venueType), STUB_VENUE_TYPES) ?? 'other',
      image: '',
    },
    category: 'watch_party',
    startTime: pin.startsAt || nowIso(),
    image: '',
    goingCount: pin.goingCount,
    hereNowCount: pin.hereNowCount ?? 0,
    tags: pin.chipTags,
    isFeatured: false,
    isBookmarked: false,
  };
}

export function resolveMapPinSheetEvent(
  pin: MapPin,
  eventLists: readonly (readonly DiscoveryEvent[])[],
  { allowSyntheticStub = false } = {},
): DiscoveryEvent | null {
  // List order is priority: a fallback match in an earlier list beats the primary event in a later
  // one.
  for (const events of eventLists) {
    const event = resolveEventForMapPin(pin, events);
    if (event) return event;
  }
  return allowSyntheticStub && isEventMapPin(pin) ? buildEventStubFromMapPin(pin) : null;
}

/** Null if the map should show the place's sheet instead. */
export function resolveMapPinEventRouteId(pin: MapPin, sheetEvent: DiscoveryEvent): string | null {
  // Giving stubs an id that differs from their venue's would make this test treat them as loaded
  // events.
  const isStub = sheetEvent.id === sheetEvent.venue.id;
  return isStub ? (pin.primaryEventId ?? null) : sheetEvent.id;
}
