/*
 * Chooses the one city that discovery shows and reports where the choice came from. Each source is
 * resolved to a candidate, or to null so that `??` can move on to the next. Keys are tried before
 * names, and a name is checked against the state or country typed with it.
 * `getActiveDiscoveryContext` then adds the country and the state of travel mode to the winner.
 */
import { foldWords } from '@/core/text/fold';
import { firstNonBlank, trimToEmpty, trimToUndefined } from '@/core/text/trim';
import { isFiniteNumber } from '@/core/values/read';
import { readTravelDateWindow } from '@/domain/travel/travelDates';
import { formatTravelDateRangeLabel } from '@/domain/travel/travelLabels';
import { isTravelModeConfigured, isTravelModeDiscoveryActive } from '@/domain/travel/travelLifecycle';
import type { TravelDateWindow, TravelModeState } from '@/domain/travel/travelModeState';

import { resolveDiscoveryQueryCityKeys } from '../backendCityKeys';
import { buildBboxAroundPoint, type BoundingBox } from '../boundingBox';
import type { SupportedCity } from '../cityTypes';
import { resolveKnownCountryCode } from '../countryCodes';
import { isDiscoveryMarketAuthoritativelyComingSoon } from '../discoveryCities';
import { DEFAULT_DISCOVERY_CITY, ensureDiscoveryCityAnchor } from '../discoveryCityAnchor';
import { getSupportedCity, SUPPORTED_CITIES } from '../supportedCities';
import { resolveUsStateCode } from '../usStates';

export type DiscoveryContextInput = {
  /** Null to ignore the member's trip. */
  travelMode?: TravelModeState | null;
  referenceDate?: string | null;
  explorationCityKey?: string | null;
  onboardingCityKey?: string | null;
  onboardingCityName?: string | null;
  manualCitySelected?: boolean;
  homeCityKey?: string | null;
  homeCity?: string | null;
  homeState?: string | null;
  homeCountry?: string | null;
  /** Prefers the profile's home city to an onboarding city that wasn't picked by hand. */
  profileCityAuthoritative?: boolean;
  /** False until the onboarding answers have been loaded from the device. */
  hydrated?: boolean;
};

export type ActiveDiscoveryContext = {
  source: 'travel_mode' | 'exploration' | 'onboarding' | 'home_city' | 'default';
  cityKey: string;
  cityName: string;
  /**
   * Null for a trip to a place that isn't a supported city. Events are then loaded around its coordinates, if known.
   */
  backendCityKey: string | null;
  countryCode?: string;
  travelModeConfigured: boolean;
  travelModeDiscoveryActive: boolean;
  travelCity?: string;
  travelState?: string;
  dateRangeLabel?: string;
  dateWindow?: TravelDateWindow;
  discoveryQueryMode?: 'geo' | 'city';
  lat?: number;
  lng?: number;
  bbox?: BoundingBox;
  usedDefaultCity: boolean;
  unresolvedCityKey?: string;
};

type Candidate = Omit<
  ActiveDiscoveryContext,
  'travelModeConfigured' | 'travelModeDiscoveryActive' | 'usedDefaultCity'
>;

const GEO_TRIP_RADIUS_KM = 40;

/**
 * Drops what follows the first comma, so "Austin, TX" and "Austin" give the same slug.
 */
const slugOf = (cityName: string) => foldWords(cityName.split(',')[0], '-');

/**
 * Some towns share their name with a supported city, such as Paris, TX. So a name counts only if the state doesn't
 * contradict it.
 */
function findCityNamed(
  cityName: string | undefined,
  state: string | null | undefined,
): SupportedCity | undefined {
  const byName = getSupportedCity(resolveDiscoveryQueryCityKeys({ cityName }).backendCityKey);
  const typed = state?.trim().toUpperCase();
  const code = resolveUsStateCode(state) ?? typed;
  // Only a two-letter code can contradict the name. "Maine" is first turned into `ME`, but a
  // longer text that isn't a known state is ignored and the name is accepted.
  if (!byName || code?.length !== 2) return byName;
  // A region of the metro's children counts as well. So a name that leads to `nyc-new-jersey` is
  // accepted with `NJ`, through children such as Hoboken.
  const isInState = SUPPORTED_CITIES.some(
    (city) => city.region === code && [city.cityKey, city.parentCityKey].includes(byName.cityKey),
  );
  // The state field may hold a country code instead. For Paris, `FR` equals the city's country,
  // but `TX` matches neither a region nor the country and gives undefined.
  return isInState || typed === byName.country ? byName : undefined;
}

function findTripCity({ cityKey, city: cityName, state, lat }: TravelModeState): SupportedCity | undefined {
  const byKey = getSupportedCity(resolveDiscoveryQueryCityKeys({ cityKey }).backendCityKey);
  // A key together with a latitude marks a place picked from search. If its key isn't supported,
  // the name must not be tried: Paris, TX without a state would otherwise become Paris in France.
  const wasPickedFromSearch = Boolean(cityKey) && isFiniteNumber(lat);
  return byKey || wasPickedFromSearch ? byKey : findCityNamed(cityName, state);
}

function findHomeCity({ homeCityKey, homeCity, homeState, homeCountry }: DiscoveryContextInput) {
  const byKey = getSupportedCity(resolveDiscoveryQueryCityKeys({ cityKey: homeCityKey }).backendCityKey);
  if (byKey) return byKey;

  const byName = findCityNamed(trimToUndefined(homeCity), homeState);
  const country = resolveKnownCountryCode(homeCountry);
  // An unknown country doesn't rule out the match, but a known one must agree: Birmingham with
  // `GB` is not the city in Alabama.
  return !country || country === byName?.country ? byName : undefined;
}

function resolveTripCity(trip: TravelModeState): Candidate {
  const { lat, lng } = trip;
  const cityName = trimToEmpty(trip.city);
  const hasPoint = isFiniteNumber(lat) && isFiniteNumber(lng);
  const city = findTripCity(trip);
  const dateWindow = readTravelDateWindow(trip) ?? undefined;

  // `cityKey` can be set although the place isn't supported. For Portland, ME it is the slug of
  // the name, while `backendCityKey` is null. Only an unsupported place with both coordinates is
  // queried by area; without them the mode stays `city`.
  return {
    source: 'travel_mode',
    cityKey: trip.cityKey ?? city?.cityKey ?? slugOf(cityName),
    cityName,
    backendCityKey: city?.cityKey ?? null,
    travelCity: cityName,
    travelState: trip.state,
    dateWindow,
    dateRangeLabel: dateWindow && formatTravelDateRangeLabel(dateWindow.startDate, dateWindow.endDate),
    lat,
    lng,
    ...(!city && hasPoint
      ? { discoveryQueryMode: 'geo', bbox: buildBboxAroundPoint(lat, lng, GEO_TRIP_RADIUS_KM) }
      : { discoveryQueryMode: 'city' }),
  };
}

function resolveChosenCity(
  source: Candidate['source'],
  key: string | null | undefined,
  name?: string | null,
): Candidate | null {
  const { cityKey, cityName, backendCityKey } = ensureDiscoveryCityAnchor({ cityKey: key, cityName: name });
  // A key or name that leads to no backend city gives null, so the caller goes on to its next
  // source.
  return backendCityKey ? { source, cityKey, cityName, backendCityKey } : null;
}

function resolveProfileHomeCity(input: DiscoveryContextInput): Candidate | null {
  const city = findHomeCity(input);
  if (!city || isDiscoveryMarketAuthoritativelyComingSoon(city.cityKey)) return null;

  // The member's own spelling is kept for display. A home of "Londres" is still shown as such,
  // while its backend key is `london`.
  const cityName = firstNonBlank(input.homeCity) ?? city.city;
  const cityKey = firstNonBlank(input.homeCityKey) ?? slugOf(cityName);
  return { source: 'home_city', cityKey, cityName, backendCityKey: city.cityKey };
}

function resolveOwnCity(input: DiscoveryContextInput): Candidate | null {
  const home = resolveProfileHomeCity(input);
  // Only an explicit false holds back the onboarding city; a caller that leaves `hydrated` out is
  // treated as loaded.
  const onboarding =
    input.hydrated === false
      ? null
      : resolveChosenCity('onboarding', input.onboardingCityKey, input.onboardingCityName);
  const isHomeFirst = input.profileCityAuthoritative && !input.manualCitySelected;
  return isHomeFirst ? (home ?? onboarding) : (onboarding ?? home);
}

/**
 * The city that discovery shows. Uses the first of these that exists:
 * 1. the trip's city
 * 2. the city that the member is exploring
 * 3. the home city, if `profileCityAuthoritative` is set and the onboarding city wasn't picked by hand
 * 4. the onboarding city
 * 5. the home city
 * 6. the default city
 */
export function getActiveDiscoveryContext(input: DiscoveryContextInput): ActiveDiscoveryContext {
  const { travelMode: trip } = input;
  // An active trip ends the search even if its city isn't supported, because `resolveTripCity`
  // never returns null. The explored city and the member's own city are then not looked at.
  const isTravelling = isTravelModeDiscoveryActive(trip, input.referenceDate);
  const chosen =
    trip && isTravelling
      ? resolveTripCity(trip)
      : (resolveChosenCity('exploration', input.explorationCityKey) ?? resolveOwnCity(input));
  // Reports the key that couldn't be used, the explored one before the onboarding one. A home city
  // that failed isn't reported.
  const city: Candidate = chosen ?? {
    source: 'default',
    ...DEFAULT_DISCOVERY_CITY,
    unresolvedCityKey: trimToUndefined(input.explorationCityKey ?? input.onboardingCityKey),
  };

  return {
    ...city,
    countryCode: getSupportedCity(city.backendCityKey)?.country,
    travelModeConfigured: isTravelModeConfigured(trip),
    travelModeDiscoveryActive: isTravelling,
    usedDefaultCity: chosen === null,
  };
}
