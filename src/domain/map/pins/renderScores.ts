/*
 * Ranks pins and watch places so that the most useful ones survive the render cap. Each kind of
 * pin starts from its own base (900 live, 700 event, 100 spot, 50 otherwise) and adds points for
 * attendance, rank, trust and position. The bases are not strict tiers, as a large attendance can
 * lift an event above a live scene.
 */
import type { MaybeText } from '@/core/text/maybeText';
import { isFiniteNumber } from '@/core/values/read';
import { TICKETMASTER_DISCOVERY_SOURCE_NAME } from '@/domain/events/sources/ingestionSources';
import { isJunkWatchPlaceName } from '@/domain/places/placeVisibility';
import type { WatchPlace } from '@/domain/places/watchPlace';

import { isEventMapPin, isLiveSceneMapPin, isWatchSpotMapPin, type MapPin } from './mapPin';
import { isMetroCoreLatLng } from './metroCore';
import { isNonPublicVenueType } from './productionPins';

type Scored = Pick<WatchPlace, 'lat' | 'lng' | 'verification' | 'verificationLevel'>;

/**
 * Returned alone, without other points, so it stays negative and `capMapPinsForRender` drops the
 * pin unless it is preserved.
 */
const JUNK_SCORE = -1000;
const UNKNOWN_KIND_SCORE = 50;

const pointsIf = (condition: boolean | undefined, points: number) => (condition ? points : 0);

/**
 * `verification` holds one value, so at most one of the last two bonuses applies and the total
 * can't exceed 42.
 */
function scoreTrust({ verification, verificationLevel }: Scored): number {
  return (
    pointsIf((verificationLevel ?? 0) >= 2, 18) +
    pointsIf(verification === 'official_source', 24) +
    pointsIf(verification === 'venue_verified', 16)
  );
}

function scoreCentrality(
  { lat, lng }: Scored,
  cityKey: MaybeText,
  points: { inside: number; outside: number },
): number {
  // Without a city or usable coordinates the position is neutral, so the pin gets neither the
  // bonus nor the penalty.
  if (!cityKey || !isFiniteNumber(lat) || !isFiniteNumber(lng)) return 0;
  return isMetroCoreLatLng(lat, lng, cityKey) ? points.inside : points.outside;
}

export function scoreWatchPlaceMapRow(place: WatchPlace, cityKey?: MaybeText): number {
  if (isJunkWatchPlaceName(place.name)) return JUNK_SCORE;
  const rank = place.city_rank ?? 0;
  // Rank 1 earns 119 and ranks from 120 earn 0. Unranked places get 8, which puts them ahead of
  // ranks from 113 on. A public place at rank 10, with an official source, level 2 and a central
  // position, scores 110 + 42 + 35 = 187.
  return (
    (rank > 0 ? Math.max(0, 120 - rank) : 8) +
    pointsIf(isNonPublicVenueType(place.venueType), -40) +
    pointsIf(place.sourceName === TICKETMASTER_DISCOVERY_SOURCE_NAME, 12) +
    scoreTrust(place) +
    scoreCentrality(place, cityKey, { inside: 35, outside: -18 })
  );
}

function scoreEventPin(pin: MapPin, cityKey: MaybeText): number {
  // Official source and level 3 share one bonus of 220. With 40 going, 3 events, that bonus and a
  // central position, the score is 700 + 20 + 12 + 220 + 40 = 992.
  return (
    700 +
    0.5 * pin.goingCount +
    4 * pin.venueEventCount +
    pointsIf(pin.verification === 'official_source' || pin.verificationLevel >= 3, 220) +
    scoreCentrality(pin, cityKey, { inside: 40, outside: 0 })
  );
}

function scoreSpotPin(pin: MapPin, cityKey: MaybeText): number {
  if (isJunkWatchPlaceName(pin.venueName)) return JUNK_SCORE;
  const rank = pin.launchRank ?? 0;
  // The rank check matters, because 100 - 0 would otherwise give an unranked spot the highest rank
  // bonus.
  return (
    100 +
    pointsIf(rank > 0, Math.max(0, 100 - rank)) +
    pointsIf(isNonPublicVenueType(pin.venueType), -50) +
    pointsIf(pin.isSameAddressGroupPin, 6) +
    scoreTrust(pin) +
    scoreCentrality(pin, cityKey, { inside: 30, outside: -15 })
  );
}

export function scoreMapPinForRender(pin: MapPin, cityKey?: MaybeText): number {
  // Tested first, so a live scene that also counts as an event gets the live score.
  if (isLiveSceneMapPin(pin)) return 900 + 8 * (pin.hereNowCount ?? 0) + pin.goingCount;
  if (isEventMapPin(pin)) return scoreEventPin(pin, cityKey);
  return isWatchSpotMapPin(pin) ? scoreSpotPin(pin, cityKey) : UNKNOWN_KIND_SCORE;
}
