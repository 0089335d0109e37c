import { haversineDistanceKm, type LatLng } from '@/core/geo/distance';
import { foldText, foldWords, splitFoldedWords } from '@/core/text/fold';
import { trimToEmpty } from '@/core/text/trim';
import {
  resolveBackendCityKeyFromName,
  resolveDiscoveryQueryCityKeys,
} from '@/domain/geography/backendCityKeys';
import { getSupportedCity, SUPPORTED_CITIES } from '@/domain/geography/supportedCities';

const COUNTRIES = [
  'united states',
  'united states of america',
  'usa',
  'us',
  'canada',
  'mexico',
  'uk',
  'united kingdom',
];

/** A venue farther than this from a city's centre is in another town of the same name. */
const MAX_CITY_DISTANCE_KM = 100;

/** As in "44100 Guadalajara", "1100-053 Lisbon", "1012 AB Amsterdam" and "111 29 Stockholm". */
const POSTCODE_BEFORE_TOWN =
  /^(?:(?:[A-Z]{1,2}-?)?\d{4,}(?:-\d{3})?(?: [A-Z]{2})?|\d{3} \d{2}|\d{2}-\d{3}) (?=\D)/;
/** As in "New York 10036", "London SW1A 2AA" and "Tokyo 100-0001". */
const POSTCODE_AFTER_TOWN = / (?:\d{3}[\d-]*|[A-Z]{1,2}\d\w? ?\d\w{2})$/;

/**
 * Finds "Austin" in "123 Main St, Austin, TX, United States" and in "The Lantern, Red River St, Austin, TX". In most
 * countries, a postcode before the name shows which part is the town.
 */
export function parseCityFromFormattedAddress(address: string | null | undefined): string | undefined {
  const parts = trimToEmpty(address)
    .split(',')
    .map((part) => part.trim())
    .filter(Boolean);
  const local = parts.filter((part) => !COUNTRIES.includes(part.toLowerCase()));
  if (local.length < 2) return local[0] ?? parts[0];
  const [first = '', ...others] = local;
  const town =
    others.find((part) => POSTCODE_BEFORE_TOWN.test(part)) ?? (/^\d/.test(first) ? others[0] : local.at(-2));
  return town?.replace(POSTCODE_BEFORE_TOWN, '').replace(POSTCODE_AFTER_TOWN, '');
}

/** The key under which a city's events are stored. */
export function deriveCityKey(city: string): string {
  return (
    resolveDiscoveryQueryCityKeys({ cityName: city }).backendCityKey ??
    resolveBackendCityKeyFromName(city) ??
    (foldWords(city, '-') || 'unknown-city')
  );
}

/** Builds a key such as "portland-maine-united-states", because "portland" is the city in Oregon. */
function buildNamesakeKey(city: string, address: string): string {
  const afterCity = address.slice(address.lastIndexOf(city) + city.length);
  const region = splitFoldedWords(afterCity).filter((word) => !/\d/.test(word));
  return [foldWords(city, '-'), ...(region.length > 0 ? region : ['elsewhere'])].join('-');
}

function deriveVenueCityKey(city: string, address: string, venue: LatLng): string {
  const cityKey = deriveCityKey(city);
  const isNear = (place: LatLng) => haversineDistanceKm(venue, place) <= MAX_CITY_DISTANCE_KM;
  const known = getSupportedCity(cityKey);
  if (!known || isNear(known)) return cityKey;

  const namesake = SUPPORTED_CITIES.find((other) => foldText(other.city) === foldText(city) && isNear(other));
  return namesake?.cityKey ?? buildNamesakeKey(city, address);
}

export function deriveCityFromVenueResult({
  name,
  fullAddress,
  address,
  lat,
  lng,
}: LatLng & {
  name: string;
  fullAddress?: string;
  address?: string;
}): { city: string; cityKey: string } {
  const city =
    parseCityFromFormattedAddress(fullAddress) ?? parseCityFromFormattedAddress(address) ?? name.trim();
  return { city, cityKey: deriveVenueCityKey(city, fullAddress ?? address ?? '', { lat, lng }) };
}
