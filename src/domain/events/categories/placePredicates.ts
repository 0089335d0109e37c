/*
 * Decides whether a place is a watch party or an official fan zone, and limits events and places
 * to one metro area. A place can qualify by its own type, texts and verification, or through an
 * event held there, which is judged by the predicates for fan events. Callers that pass no events
 * get an answer from the place alone.
 */
import { trimToLowerCase } from '@/core/text/trim';
import type { CityReference } from '@/domain/geography/cityTypes';
import { placeMatchesRegion } from '@/domain/geography/scope/regionMatching';
import {
  hasWorldCupPlaceTextSignal,
  isWorldCupActiveWatchPlace,
  watchPlaceToRelevanceInput,
} from '@/domain/places/placeRelevance';

import type { DiscoveryEvent } from '../discoveryEvent';
import {
  isOfficialFanZonePlace,
  isVenueVerifiedWatchPlace,
  type PlaceVerification,
} from '../trust/venueTrust';
import { isOfficialFanZoneEvent, isWatchPartyEvent } from './fanEventPredicates';

interface DescribedPlace extends PlaceVerification {
  id: string;
  name: string;
  venueType?: string | null;
  spotDescription?: string | null;
  featureTags?: string[] | null;
  sourceName?: string | null;
}

const WATCH_PARTY_WORDS = /\bwatch\s*party|viewing\s*party\b/i;
const FAN_ZONE_VENUE_TYPES = new Set(['fan_zone', 'official_fan_zone']);

/**
 * An event can point to its place in two ways, and either is enough.
 */
function eventsAt(place: DescribedPlace, events: readonly DiscoveryEvent[]): DiscoveryEvent[] {
  return events.filter((event) => event.watchPlaceId === place.id || event.venue.id === place.id);
}

export function isWatchPartyPlace(place: DescribedPlace, events: readonly DiscoveryEvent[] = []): boolean {
  // A precondition for all the signs below: even a place of type `watch_party` is refused if this
  // fails.
  if (!isWorldCupActiveWatchPlace(place, events)) return false;
  return (
    trimToLowerCase(place.venueType) === 'watch_party' ||
    WATCH_PARTY_WORDS.test([place.name, place.spotDescription, ...(place.featureTags ?? [])].join(' ')) ||
    isVenueVerifiedWatchPlace(place) ||
    eventsAt(place, events).some(isWatchPartyEvent)
  );
}

export function isOfficialFanZonePlaceRow(
  place: DescribedPlace,
  events: readonly DiscoveryEvent[] = [],
): boolean {
  const text = [place.name, place.spotDescription].join(' ').toLowerCase();
  return (
    isOfficialFanZonePlace(place) ||
    FAN_ZONE_VENUE_TYPES.has(trimToLowerCase(place.venueType)) ||
    (text.includes('fan zone') && hasWorldCupPlaceTextSignal(watchPlaceToRelevanceInput(place))) ||
    eventsAt(place, events).some(isOfficialFanZoneEvent)
  );
}

export function filterNearMetroEvents<Event extends DiscoveryEvent>(
  events: readonly Event[],
  regionCityKey: string | null | undefined,
  cityName?: string | null,
): Event[] {
  const regionBackendCityKey = regionCityKey?.trim();
  // A city name without a metro key means the area is unknown, so nothing matches. With neither,
  // there is no limit, and a copy of the whole list is returned.
  if (!regionBackendCityKey) return cityName?.trim() ? [] : [...events];
  return events.filter(
    ({ cityKey, venue }) =>
      cityKey === regionBackendCityKey ||
      placeMatchesRegion({ cityKey, cityName: venue.location.city, regionBackendCityKey }),
  );
}

export function filterNearMetroPlaces<Place extends CityReference>(
  places: readonly Place[],
  regionBackendCityKey: string | null | undefined,
): Place[] {
  // Without a key, all places are kept. There is no city name here that could empty the list, as
  // there is for events.
  if (!regionBackendCityKey?.trim()) return [...places];
  return places.filter(({ cityKey, cityName }) =>
    placeMatchesRegion({ cityKey, cityName, regionBackendCityKey }),
  );
}
