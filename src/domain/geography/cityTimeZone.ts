import { resolveBackendCityKey } from './backendCityKeys';
import { getSupportedCity } from './supportedCities';

/** The default city's zone, so that every device agrees on the day of a place that the registry lacks. */
const FALLBACK_TIME_ZONE = 'America/New_York';

/** Always a valid IANA zone, for any form of city, borough or neighbourhood key. */
export function resolveDiscoveryCityTimezone(cityKey: string | null | undefined): string {
  const city = getSupportedCity(cityKey) ?? getSupportedCity(resolveBackendCityKey(cityKey?.toLowerCase()));
  return city?.timeZone ?? FALLBACK_TIME_ZONE;
}
