/*
 * Converts typed home location text into a structured location and describes such a location as
 * text again. The parser looks for a city in the registry and accepts it only if the text after
 * the comma doesn't point to another place. Otherwise it keeps the member's own words, without a
 * key or coordinates.
 */
import { foldText } from '@/core/text/fold';
import { trimToUndefined } from '@/core/text/trim';
import { resolveBackendCityKey, resolveBackendCityKeyFromName } from '@/domain/geography/backendCityKeys';
import { resolveKnownCountryCode } from '@/domain/geography/countryCodes';
import { REGION_NAMES } from '@/domain/geography/directoryRegions';
import { getSupportedCity } from '@/domain/geography/supportedCities';
import { resolveUsStateCode } from '@/domain/geography/usStates';

import type { ProfileLocation } from '../profile';
import { hasHomeCity } from '../profileLocation';

export function describeHomeLocation(location: ProfileLocation | undefined): string {
  if (!location || !hasHomeCity(location)) return '';
  const name = trimToUndefined(location.locationLabel) ?? location.city.trim();
  // A location without a key has only the city name as its label, so the state is added back:
  // "Portland" with state "Maine" reads "Portland, Maine".
  return location.locationKey || !location.state ? name : `${name}, ${location.state}`;
}

/** Accepts the name or the code of a region or country. */
function resolveCountry(place: string): string | null {
  const name = foldText(place);
  const ofRegion = Object.entries(REGION_NAMES).find(([, regions = {}]) =>
    Object.entries(regions).some((region) => region.some((text) => foldText(text) === name)),
  );
  // A region name answers with the country it is listed under, and takes precedence over a country
  // of the same name.
  return ofRegion?.[0] ?? resolveKnownCountryCode(place);
}

/**
 * Whether the member means a city that only shares its name with the registry's city. For example, the registry's
 * Portland isn't "Portland, Maine", and its London isn't "London, Ontario". But its Berlin is "Berlin, DE".
 */
function isAnotherCity({ country, region }: { country: string; region?: string }, state: string): boolean {
  const stateCode = resolveUsStateCode(state);
  // Two letters can be both a state and a country. "DE" is Delaware, but it also equals the
  // country of the registry's Berlin, so that city is accepted.
  if (stateCode) return country === 'US' ? stateCode !== region : state.toUpperCase() !== country;
  return (resolveCountry(state) ?? country) !== country || (country === 'US' && state.length === 2);
}

export function parseFanPassportLocationInput(text: string): ProfileLocation {
  // Anything after a second comma is ignored.
  const [name = '', state = ''] = text.split(',').map((part) => part.trim());
  // The whole text is tried before the bare name, so a match that includes the state wins.
  const city = getSupportedCity(
    resolveBackendCityKey(resolveBackendCityKeyFromName(text) ?? resolveBackendCityKeyFromName(name)),
  );
  if (city && !isAnotherCity(city, state)) {
    const { cityKey, country, region, lat, lng } = city;
    return {
      city: city.city,
      state: region,
      country,
      locationKey: cityKey,
      locationLabel: city.label,
      coordinates: [lat, lng],
    };
  }
  // States are tested before countries, so "Georgia" gives 'US'. The country is empty when nothing
  // matches.
  const country = resolveUsStateCode(state) ? 'US' : (resolveCountry(state) ?? '');
  return { city: name, state: state || undefined, country, locationLabel: name };
}
