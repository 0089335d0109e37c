import { resolveBackendCityKey, resolveBackendCityKeyFromName } from './backendCityKeys';
import { getSupportedCity } from './supportedCities';

/** The default city's zone, so that every device agrees on the day of a place that the registry lacks. */
const FALLBACK_TIME_ZONE = 'America/New_York';

/** For any form of city, borough or neighbourhood key. Null for a place that the registry lacks. */
export function resolveKnownCityTimeZone(cityKey: string | null | undefined): string | null {
  const city = getSupportedCity(cityKey) ?? getSupportedCity(resolveBackendCityKey(cityKey?.toLowerCase()));
  return city?.timeZone ?? null;
}

/** For an event of which only the city's name is known. Null for a city that the registry lacks. */
export function resolveTimeZoneOfCityNamed(name: string | null | undefined): string | null {
  return resolveKnownCityTimeZone(resolveBackendCityKeyFromName(name));
}

/** Always a valid IANA zone. */
export function resolveDiscoveryCityTimezone(cityKey: string | null | undefined): string {
  return resolveKnownCityTimeZone(cityKey) ?? FALLBACK_TIME_ZONE;
}
