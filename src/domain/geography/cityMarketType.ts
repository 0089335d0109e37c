import type { CityMarketType, SupportedCity } from './cityTypes';
import { isWorldCup2026HostCity } from './hostCityKeys';

/** Cities with their own fan scene, whatever their launch tier. */
export const FAN_CITY_KEYS: ReadonlySet<string> = new Set([
  'tampa-bay',
  'orlando',
  'pittsburgh',
  'minneapolis-st-paul',
  'montreal',
  'tijuana',
]);

export function resolveSupportedCityMarketType(city: SupportedCity): CityMarketType {
  if (isWorldCup2026HostCity(city.cityKey)) return 'host_city';
  if (city.surface === 'metro_child' || city.parentCityKey) return 'metro_area';
  if (city.tier === 'global_fan_city' || FAN_CITY_KEYS.has(city.cityKey)) return 'fan_city';
  return 'travel_city';
}

/** The globe doesn't show these cities, but a search finds them. */
export function isSupportedCatalogOnlyCity(city: SupportedCity): boolean {
  return city.surface === 'search_only' || city.catalogPhase === 'phase_2' || city.tier === 'future_city';
}
