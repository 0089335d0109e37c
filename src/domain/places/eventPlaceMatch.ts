/*
 * Decides which watch place an event belongs to, although the two may come from different sources
 * with different spellings. Events, and map pins for one direction, are first reduced to
 * comparable fields, then a pair gets the score of its strongest evidence, from a shared id down
 * to a shared name. One minimum score decides whether the pair is linked. Choosing one place for
 * an event also demands a clear lead, while listing the events of one spot doesn't.
 */
import { haversineDistanceKm } from '@/core/geo/distance';
import { foldText } from '@/core/text/fold';
import type { MaybeText } from '@/core/text/maybeText';
import { trimToEmpty } from '@/core/text/trim';
import { currentDate } from '@/core/time/clock';
import { readNumber, readString } from '@/core/values/read';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { filterMainFeedEvents } from '@/domain/events/time/eventTimeStatus';
import { isMappablePosition } from '@/domain/geography/mappablePosition';
import type { MapPin } from '@/domain/map/pins/mapPin';
import { isRealProductionMapEvent } from '@/domain/map/pins/productionPins';

import { isEventAtPlace } from './placeRelevance';
import type { WatchPlace } from './watchPlace';

export interface MatchableEvent {
  id: string;
  watchPlaceId?: MaybeText;
  venueSourcePlaceId?: MaybeText;
  venueName?: MaybeText;
  cityKey?: MaybeText;
  cityName?: MaybeText;
  address?: MaybeText;
  lat?: number | null;
  lng?: number | null;
}

/**
 * Only the order and the gaps matter. Scores aren't added up: the strongest evidence alone counts,
 * so a new value has to be weighed against both the link minimum and the margin below.
 */
const EVENT_PLACE_MATCH_SCORES = {
  EXACT_PLACE_ID: 100,
  SOURCE_VENUE_ID: 95,
  NAME_AND_CITY_KEY: 82,
  NAME_AND_CITY_NAME: 78,
  ADDRESS: 76,
  GEO_PROXIMITY: 68,
  NAME_ONLY: 45,
};

/** An event that is only near the place, or only has a venue of the same name, doesn't reach this score. */
const EVENT_PLACE_LINK_MIN_SCORE = 70;
const EVENT_PLACE_MATCH_MIN_MARGIN = 5;
/**
 * In kilometers, so 180 meters.
 */
const PROXIMITY_KM = 0.18;
const SEPARATORS = /[^\p{L}\p{N}]+/gu;

export function normalizeVenueName(name: MaybeText): string {
  // Removes the separators entirely, so "Joe's Bar" and "JOES BAR" both become "joesbar".
  return foldText(name).replace(SEPARATORS, '');
}

export function normalizeAddress(address: MaybeText): string {
  // Keeps one space between the parts, because without it "1 23rd St" and "12 3rd St" would look
  // the same.
  return foldText(address).replace(SEPARATORS, ' ').trim();
}

function agree(a: MaybeText, b: MaybeText, normalize: (text: MaybeText) => string): boolean {
  const normalized = normalize(a);
  // Two missing values don't agree; otherwise events and places without an address would all match
  // each other.
  return normalized !== '' && normalized === normalize(b);
}

export function scoreEventPlaceMatch(event: MatchableEvent, place: WatchPlace): number {
  const scores = EVENT_PLACE_MATCH_SCORES;
  // The checks run from the strongest evidence to the weakest and stop at the first hit, so their
  // order must follow the scores.
  if (event.watchPlaceId === place.id) return scores.EXACT_PLACE_ID;
  if (agree(event.venueSourcePlaceId, place.sourcePlaceId, trimToEmpty)) return scores.SOURCE_VENUE_ID;

  const hasSameName = agree(event.venueName, place.name, normalizeVenueName);
  if (hasSameName && agree(event.cityKey, place.cityKey, normalizeVenueName)) return scores.NAME_AND_CITY_KEY;
  if (hasSameName && agree(event.cityName, place.cityName, normalizeVenueName))
    return scores.NAME_AND_CITY_NAME;
  if (agree(event.address, place.addressDisplay, normalizeAddress)) return scores.ADDRESS;

  const isNear =
    isMappablePosition(event) &&
    isMappablePosition(place) &&
    haversineDistanceKm(event, place) <= PROXIMITY_KM;
  // Nearness makes up for a city that is missing or spelled differently: with the same name it
  // scores 82 instead of 45. Without the name it gives 68, just below the minimum of 70.
  if (isNear) return hasSameName ? scores.NAME_AND_CITY_KEY : scores.GEO_PROXIMITY;
  return hasSameName ? scores.NAME_ONLY : 0;
}

export function shouldLinkEventToPlace(score: number): boolean {
  return score >= EVENT_PLACE_LINK_MIN_SCORE;
}

export function findBestWatchPlaceForEvent<Place extends WatchPlace>(
  event: MatchableEvent,
  places: readonly Place[],
): { place: Place; score: number } | null {
  const [best, second] = places
    .map((place) => ({ place, score: scoreEventPlaceMatch(event, place) }))
    .filter(({ score }) => shouldLinkEventToPlace(score))
    .sort((a, b) => b.score - a.score);
  // With 100 against 95 the lead is 5 and the first place wins; with 82 against 78 the match is
  // too uncertain and the result is null. The same goes for a tie, so a place that is listed twice
  // blocks itself. A single candidate is compared with 0 and wins.
  return best && best.score - (second?.score ?? 0) >= EVENT_PLACE_MATCH_MIN_MARGIN ? best : null;
}

export function eventToMatchable({
  id,
  watchPlaceId,
  sourcePayload,
  cityKey,
  venue,
}: DiscoveryEvent): MatchableEvent {
  // The coordinates are read as latitude first, then longitude.
  const { coordinates, city, address } = venue.location;
  return {
    id,
    watchPlaceId,
    venueSourcePlaceId:
      readString(sourcePayload?.venue_source_place_id) ?? readString(sourcePayload?.venueSourcePlaceId),
    venueName: venue.name,
    cityKey,
    cityName: city,
    address,
    lat: readNumber(coordinates[0]),
    lng: readNumber(coordinates[1]),
  };
}

export function watchPlaceFromMapPin(pin: MapPin): WatchPlace {
  const { placeId, venueName, cityKey, cityName, addressDisplay, lat, lng, sourcePlaceId } = pin;
  return { id: placeId, name: venueName, cityKey, cityName, addressDisplay, lat, lng, sourcePlaceId };
}

export function findUpcomingEventsForWatchSpot(
  pin: MapPin,
  events: readonly DiscoveryEvent[],
  now = currentDate(),
): DiscoveryEvent[] {
  const place = watchPlaceFromMapPin(pin);
  // An explicit link to the place is enough; otherwise the score decides. Other places aren't
  // considered, so one event can be listed at two similar spots.
  const belongsHere = (event: DiscoveryEvent) =>
    isEventAtPlace(event, place.id) ||
    shouldLinkEventToPlace(scoreEventPlaceMatch(eventToMatchable(event), place));
  const found = events.filter((event) => belongsHere(event) && isRealProductionMapEvent(event));
  return filterMainFeedEvents(found, now);
}
