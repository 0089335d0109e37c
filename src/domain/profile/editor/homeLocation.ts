import { trimToLowerCase, trimToUndefined } from '@/core/text/trim';
import { resolveBackendCityKey, resolveBackendCityKeyFromName } from '@/domain/geography/backendCityKeys';
import { getSupportedCity } from '@/domain/geography/supportedCities';

import type { ProfileLocation } from '../profile';
import { hasHomeCity } from '../profileLocation';

// prettier-ignore
const US_STATES = [
  'al', 'ak', 'az', 'ar', 'ca', 'co', 'ct', 'de', 'fl', 'ga', 'hi', 'id', 'il', 'in', 'ia', 'ks', 'ky', 'la', 'me',
  'md', 'ma', 'mi', 'mn', 'ms', 'mo', 'mt', 'ne', 'nv', 'nh', 'nj', 'nm', 'ny', 'nc', 'nd', 'oh', 'ok', 'or', 'pa',
  'ri', 'sc', 'sd', 'tn', 'tx', 'ut', 'vt', 'va', 'wa', 'wv', 'wi', 'wy', 'dc',
];

/** What the location field starts with. */
export function describeHomeLocation(location: ProfileLocation | undefined): string {
  if (!location || !hasHomeCity(location)) return '';
  const name = trimToUndefined(location.locationLabel) ?? location.city.trim();
  return location.locationKey || !location.state ? name : `${name}, ${location.state}`;
}

/** "Portland, ME" is not the Portland that the registry knows, nor is "Vancouver, WA". But "Berlin, DE" is Berlin. */
function isAnotherCity(city: { country: string; region?: string }, state: string): boolean {
  if (!US_STATES.includes(state)) return city.country === 'US' && state.length === 2;
  return state !== trimToLowerCase(city.country === 'US' ? city.region : city.country);
}

/** Reads "City" or "City, State". Only a city of the registry is known by a key. */
export function parseFanPassportLocationInput(text: string): ProfileLocation {
  const [name = '', state = ''] = text.split(',').map((part) => part.trim());
  const city = getSupportedCity(
    resolveBackendCityKey(resolveBackendCityKeyFromName(text) ?? resolveBackendCityKeyFromName(name)),
  );
  if (city && !isAnotherCity(city, state.toLowerCase())) {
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
  const isInTheStates = US_STATES.includes(state.toLowerCase());
  return { city: name, state: state || undefined, country: isInTheStates ? 'US' : '', locationLabel: name };
}
