/*
 * Matches the destination of a trip to a city in the app's registry and rewrites the trip in the
 * registry's terms. The name is looked up among the aliases first and then among the translated
 * names, and a candidate must also agree with the trip's state or country. If no city fits, just
 * the country is completed. Names are compared in folded form, and the alias index and the country
 * table are built once, at load.
 */
import { foldWords } from '@/core/text/fold';
import { containsAnyWholePhrase } from '@/core/text/words';
import { groupBy } from '@/core/values/lists';
import type { DiscoveryCity } from '@/domain/geography/cityTypes';
import { COUNTRY_NAME_CODES } from '@/domain/geography/countryCodes';
import { getSupportedDiscoveryCity, SUPPORTED_DISCOVERY_CITIES } from '@/domain/geography/discoveryCities';
import { resolveLocalizedCityDisplayName } from '@/domain/geography/localizedCityNames';
import { describeRegion } from '@/domain/geography/regionNames';

import type { TravelModeState } from './travelModeState';

const ROSARITO_PHRASES = ['baja beach fest', 'bb fest', 'baja california', 'rosarito'];

/** Any other two-letter code in the state field means a state or province: "CA" is California, not Canada. */
const COUNTRIES_TYPED_AS_STATE = ['US', 'MX', 'FR', 'GB', 'ES', 'BR', 'JP', 'KR', 'AE'];

/**
 * These names lead to the country code MX, so a trip with the state "Jalisco" gets its country
 * even if none was given.
 */
const MEXICAN_REGIONS = [
  'baja california',
  'baja california sur',
  'cdmx',
  'ciudad de mexico',
  'jalisco',
  'nuevo leon',
  'quintana roo',
  'yucatan',
];

/**
 * Joins the words without a separator, so that spacing doesn't matter when names and codes are
 * compared.
 */
function compactTravelText(text: string | null | undefined): string {
  return foldWords(text, '');
}

/**
 * The keys go through the same folding as the text that is looked up. A raw key such as
 * `etats-unis` would not be found.
 */
const TRAVEL_COUNTRY_CODES_BY_NAME: ReadonlyMap<string, string> = new Map(
  [
    ...COUNTRY_NAME_CODES,
    ...MEXICAN_REGIONS.map((region) => [region, 'MX'] as const),
    ...Object.entries({
      'estados unidos': 'US',
      'etats-unis': 'US',
      mexique: 'MX',
      espana: 'ES',
      brasil: 'BR',
      'reino unido': 'GB',
    }),
  ].map(([name, code]) => [compactTravelText(name), code]),
);

export function resolveTravelCountryCode(text: string | null | undefined): string | undefined {
  const compact = compactTravelText(text);
  // Two letters pass as a code without a lookup, so "ca" gives "CA" even where a state is meant.
  // `completeCountry` sorts that out for the state field.
  return /^[a-z]{2}$/.test(compact) ? compact.toUpperCase() : TRAVEL_COUNTRY_CODES_BY_NAME.get(compact);
}

export function cityAliasSet(city: DiscoveryCity): Set<string> {
  const names = [...city.aliases, city.displayName, city.backendCityKey, city.cityKey];
  // A name that folds to nothing is dropped, because it would otherwise match an empty query.
  return new Set(names.map((name) => foldWords(name)).filter(Boolean));
}

/**
 * Cities can share an alias, so each alias leads to a list, from which `findRegistryCity` takes
 * the first city that agrees with the trip.
 */
const citiesByAlias = groupBy(
  SUPPORTED_DISCOVERY_CITIES.flatMap((city) => [...cityAliasSet(city)].map((alias) => ({ alias, city }))),
  ({ alias }) => alias,
);

function agreesWithTrip(city: DiscoveryCity, trip: TravelModeState): boolean {
  const state = compactTravelText(trip.state);
  const cityCountry = city.countryCode.toLowerCase();

  if (!state) {
    // An unknown country is kept as text, so it rules the city out instead of counting as blank. A
    // trip with neither a state nor a country accepts the city.
    const country = compactTravelText(resolveTravelCountryCode(trip.country) ?? trip.country);
    return !country || country === cityCountry;
  }
  // For a city without a region code, the state field is read as a country: "España" agrees with a
  // city in ES.
  if (!city.regionCode) return resolveTravelCountryCode(trip.state) === city.countryCode;

  const region = compactTravelText(city.regionCode);
  if (state === compactTravelText(describeRegion(city.regionCode))) return true;
  // Accepts the region code alone or after the country code, so both "CA" and "US CA" fit a US
  // city with the region code CA.
  return state === region || foldWords(trip.state) === `${cityCountry} ${region}`;
}

function findRegistryCity(trip: TravelModeState): DiscoveryCity | undefined {
  const name = foldWords(trip.city);
  // Look for these names only in the trip's city, not in its state, because Tijuana is in Baja California, too.
  if (containsAnyWholePhrase(name, ROSARITO_PHRASES)) return getSupportedDiscoveryCity('rosarito');
  const known = citiesByAlias.get(name)?.find(({ city }) => agreesWithTrip(city, trip))?.city;
  // An empty name must stop here, or it could equal a translated name that folds to nothing.
  if (known || !name) return known;
  // Also accept the app's translated name of a city, such as "Nueva Orleans".
  return SUPPORTED_DISCOVERY_CITIES.find(
    (city) =>
      foldWords(resolveLocalizedCityDisplayName(city.backendCityKey)) === name && agreesWithTrip(city, trip),
  );
}

function completeCountry(trip: TravelModeState): TravelModeState {
  // The state "Jalisco" gives MX, whereas "TX" counts as a state code and leaves the country open.
  const stateCountry = resolveTravelCountryCode(trip.state);
  const isStateCode =
    compactTravelText(trip.state).length === 2 && !COUNTRIES_TYPED_AS_STATE.includes(stateCountry ?? '');
  const country = resolveTravelCountryCode(trip.country) ?? (isStateCode ? undefined : stateCountry);
  // Returns the same object if nothing changes, so a caller can compare by identity.
  return country && country !== trip.country ? { ...trip, country } : trip;
}

export function normalizeTravelModeDestination(trip: TravelModeState): TravelModeState {
  if (!trip.city?.trim()) return trip;

  const city = findRegistryCity(trip);
  if (!city) return completeCountry(trip);

  // The spread must come first, so that the registry's values replace the typed ones. That
  // includes the undefined country of a US city with a region code, which clears an earlier
  // country.
  return {
    ...trip,
    city: city.displayName,
    state: city.regionCode,
    country: city.countryCode === 'US' && city.regionCode ? undefined : city.countryCode,
    cityKey: city.backendCityKey,
    destinationSource: 'registry',
    lat: city.center.lat,
    lng: city.center.lng,
  };
}
