import type { Coordinates } from '@/core/geo/distance';
import type { MaybeText } from '@/core/text/maybeText';
import { trimToLowerCase } from '@/core/text/trim';
import { addDaysToDayKey, getCalendarDayKey, startOfDay } from '@/core/time/calendarDays';
import { currentDate } from '@/core/time/clock';
import { HOUR_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { getZonedParts } from '@/core/time/zones';
import { isEventHappeningNow, isEventHappeningToday } from '@/domain/discovery/filters/quickFilters';
import { isEventThisWeekend, isHomeRecommendationEligible } from '@/domain/discovery/home/sectionRules';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isTonight } from '@/domain/events/time/tonight';
import { resolveBackendCityKey, resolveBackendCityKeyFromName } from '@/domain/geography/backendCityKeys';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';
import { readTargetCoordinates } from '@/domain/geography/location/coordinates';
import { eventIsWithinNearbyRadius, isWithinNearbyRadius } from '@/domain/geography/location/nearby';
import { getMetroQueryCityKeys } from '@/domain/geography/markets/localAreas';
import { verifiedExactCityQueryKeys } from '@/domain/geography/scope/exactCityKeys';
import { getSupportedCity } from '@/domain/geography/supportedCities';
import { areaIdMatchesFilter, resolveAreaIdForPlace } from '@/domain/map/areas/areaResolution';
import { eventOverlapsTravelDateWindow } from '@/domain/travel/travelDiscovery';

import type { SceneSearchLocationMode, SceneSearchParsedQuery, SceneSearchTimeFilter } from './parsedQuery';
import {
  eventMatchesSceneSearchIntent,
  placeMatchesSceneSearchIntent,
  type SceneSearchPlace,
} from './sceneIntentMatching';
import { resolveSceneSearchWindow } from './sceneTimeWindow';

export interface SceneSearchLocation {
  locationMode: SceneSearchLocationMode;
  /** The searched city. Missing if the search covers all cities, or if no city is known. */
  backendCityKey?: MaybeText;
  cityName?: MaybeText;
  /** The member's position, if it is known and matters for this search. */
  coordinates?: Coordinates | null;
  source?: 'query' | 'device' | 'travel_mode' | 'discovery';
  /** Whether the query says "near me", but neither the member's position nor a city is known. */
  needsLocationSetup?: boolean;
  travelDateWindow?: { startDate: string; endDate: string } | null;
}

const DAY_STARTS_AT_HOUR = 8;
const DAY_ENDS_AT_HOUR = 17;
const NIGHT_MS = 6 * HOUR_MS;
const NIGHT_STARTS_AT_HOUR = 17;
const MORNING_STARTS_AT_HOUR = 5;
const MORNING_ENDS_AT_HOUR = 12;

const canonicalKey = (key: string) => getSupportedCity(key)?.cityKey ?? resolveBackendCityKey(key) ?? key;
const zoneOf = (event: DiscoveryEvent, cityKey: MaybeText) =>
  resolveDiscoveryCityTimezone(cityKey || event.cityKey);

/** A metro area includes its cities, but a city only includes itself. */
export function matchesSceneSearchInventoryCity(
  cityKey: MaybeText,
  cityName: MaybeText,
  location: SceneSearchLocation,
): boolean {
  if (location.locationMode === 'global') return true;
  const searched = canonicalKey(trimToLowerCase(location.backendCityKey));
  const own = trimToLowerCase(cityKey) || resolveBackendCityKeyFromName(cityName);
  if (!searched || !own) return false;

  const city = getSupportedCity(searched);
  if (canonicalKey(own) === searched || (city && verifiedExactCityQueryKeys(city).includes(own))) return true;
  if (!city || city.parentCityKey) return false;
  return getMetroQueryCityKeys(searched).some((key) => key === own || key === canonicalKey(own));
}

export function eventMatchesSceneSearchCity(event: DiscoveryEvent, location: SceneSearchLocation): boolean {
  return matchesSceneSearchInventoryCity(event.cityKey, event.venue.location.city, location);
}

export function placeMatchesSceneSearchCity(place: SceneSearchPlace, location: SceneSearchLocation): boolean {
  return matchesSceneSearchInventoryCity(place.cityKey, place.cityName, location);
}

export function eventMatchesOvernightSceneSearchWindow(
  event: DiscoveryEvent,
  cityKey?: MaybeText,
  now = currentDate(),
): boolean {
  return isTonight(event, now, zoneOf(event, cityKey));
}

const isOnAfter = ({ endTime }: DiscoveryEvent, instant: number) => (parseInstant(endTime) ?? 0) > instant;

function localStartOf(event: DiscoveryEvent, cityKey: MaybeText) {
  const start = parseInstant(event.startTime);
  return start === null ? null : getZonedParts(start, zoneOf(event, cityKey));
}

export function eventMatchesSceneSearchTime(
  event: DiscoveryEvent,
  filter: SceneSearchTimeFilter,
  cityKey?: MaybeText,
  now = currentDate(),
): boolean {
  if (!isHomeRecommendationEligible(event, now)) return false;
  if (filter === 'none') return true;
  if (filter === 'now') return isEventHappeningNow(event, now);
  if (filter === 'tonight') return eventMatchesOvernightSceneSearchWindow(event, cityKey, now);

  const zone = zoneOf(event, cityKey);
  if (filter === 'today') return isEventHappeningToday(event, now, zone);
  if (filter === 'this_weekend') return isEventThisWeekend(event, now, zone);
  if (filter === 'tomorrow') {
    const day = addDaysToDayKey(getCalendarDayKey(now, zone), 1);
    // A party that starts tonight and ends by 6 a.m. doesn't count as tomorrow's.
    const isTonights = isTonight(event, now, zone) && !isOnAfter(event, startOfDay(now, zone, 1) + NIGHT_MS);
    return !isTonights && eventOverlapsTravelDateWindow(event, { startDate: day, endDate: day }, zone);
  }
  const start = localStartOf(event, cityKey);
  return start !== null && start.hour >= DAY_STARTS_AT_HOUR && start.hour < DAY_ENDS_AT_HOUR;
}

function eventMatchesSceneSearchWeekday(
  event: DiscoveryEvent,
  weekday: number,
  cityKey?: MaybeText,
): boolean {
  return localStartOf(event, cityKey)?.weekday === weekday;
}

export function eventMatchesSceneSearchDay(
  event: DiscoveryEvent,
  { weekday, daypart, month, day }: SceneSearchParsedQuery,
  cityKey?: MaybeText,
): boolean {
  const start = localStartOf(event, cityKey);
  if (!start) return weekday === undefined && !daypart;
  const isNight = start.hour >= NIGHT_STARTS_AT_HOUR || start.hour < MORNING_STARTS_AT_HOUR;
  return (
    (weekday === undefined || eventMatchesSceneSearchWeekday(event, weekday, cityKey)) &&
    (daypart !== 'evening' || isNight) &&
    (daypart !== 'morning' || (!isNight && start.hour < MORNING_ENDS_AT_HOUR)) &&
    (daypart !== 'afternoon' || (!isNight && start.hour >= MORNING_ENDS_AT_HOUR)) &&
    (day === undefined || (start.day === day && start.month === (month ?? start.month)))
  );
}

/**
 * Whether the event starts before `from` and ends in the same night. For example, a search for "next week" leaves out a
 * party that starts on Sunday and ends early on Monday.
 */
function isOfNightBefore(event: DiscoveryEvent, from: number): boolean {
  return (parseInstant(event.startTime) ?? from) < from && !isOnAfter(event, from + NIGHT_MS);
}

/** The caller filters by area, since it may have to widen the area. */
export function filterSceneSearchEvents(
  events: readonly DiscoveryEvent[],
  parsed: SceneSearchParsedQuery,
  location: SceneSearchLocation,
  now = currentDate(),
): DiscoveryEvent[] {
  const { backendCityKey: cityKey, travelDateWindow } = location;
  const trip = parsed.timeFilter === 'none' ? travelDateWindow : null;
  const origin = parsed.locationMode === 'near_me' ? location.coordinates : null;
  const from = trip ? (resolveSceneSearchWindow(parsed, cityKey, now)?.from ?? 0) : 0;
  const times = parsed.eitherTime?.map((time) => ({ ...parsed, ...time })) ?? [parsed];
  return events.filter(
    (event) =>
      (from <= now.getTime() || !isOfNightBefore(event, from)) &&
      times.some(
        (time) =>
          eventMatchesSceneSearchTime(event, time.timeFilter, cityKey, now) &&
          eventMatchesSceneSearchDay(event, time, cityKey),
      ) &&
      (!trip || eventOverlapsTravelDateWindow(event, trip, cityKey ? zoneOf(event, cityKey) : 'UTC')) &&
      (!cityKey || parsed.areaKey !== undefined || eventMatchesSceneSearchCity(event, location)) &&
      (!origin || eventIsWithinNearbyRadius(event, origin)) &&
      eventMatchesSceneSearchIntent(event, parsed),
  );
}

export function isPlaceInArea(place: SceneSearchPlace, areaKey: string): boolean {
  return areaIdMatchesFilter(resolveAreaIdForPlace({ ...place, addressDisplay: place.address }), areaKey);
}

export function filterSceneSearchPlaces<Place extends SceneSearchPlace>(
  places: readonly Place[],
  parsed: SceneSearchParsedQuery,
  location: SceneSearchLocation,
): Place[] {
  const origin = parsed.locationMode === 'near_me' ? location.coordinates : null;
  const fitting = places.filter(
    (place) =>
      (!origin || isWithinNearbyRadius({ origin, target: readTargetCoordinates(place.lat, place.lng) })) &&
      placeMatchesSceneSearchIntent(place, parsed),
  );
  const { areaKey } = parsed;
  if (areaKey) {
    const inArea = fitting.filter((place) => isPlaceInArea(place, areaKey));
    return inArea.length > 0 ? inArea : fitting;
  }
  return location.backendCityKey
    ? fitting.filter((place) => placeMatchesSceneSearchCity(place, location))
    : fitting;
}
