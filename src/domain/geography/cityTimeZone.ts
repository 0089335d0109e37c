import { resolveBackendCityKey, resolveBackendCityKeyFromName } from './backendCityKeys';
import { getSupportedCity } from './supportedCities';

/** The default city's time zone, so that all devices agree on the day in a place that the registry lacks. */
const FALLBACK_TIME_ZONE = 'America/New_York';

/** Also accepts the key of a borough or neighbourhood. */
export function resolveKnownCityTimeZone(cityKey: string | null | undefined): string | null {
  const city = getSupportedCity(cityKey) ?? getSupportedCity(resolveBackendCityKey(cityKey?.toLowerCase()));
  return city?.timeZone ?? null;
}

export function resolveTimeZoneOfCityNamed(name: string | null | undefined): string | null {
  return resolveKnownCityTimeZone(resolveBackendCityKeyFromName(name));
}

export function resolveDiscoveryCityTimezone(cityKey: string | null | undefined): string {
  return resolveKnownCityTimeZone(cityKey) ?? FALLBACK_TIME_ZONE;
}
