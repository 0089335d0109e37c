/*
 * Checks a finished city list and throws at the first rule that is broken, so one run reports one
 * problem. By default it checks the whole registry; a caller can pass another list.
 */
import type { SupportedCity } from '../cityTypes';
import { WORLD_CUP_2026_HOST_CITY_COUNT, WORLD_CUP_2026_HOST_CITY_KEYS } from '../hostCityKeys';
import { SUPPORTED_CITIES } from '../supportedCities';

/** Checks what the types cannot. The tests run it, so that start-up does not pay for it. */
export function assertSupportedCityRegistry(cities: readonly SupportedCity[] = SUPPORTED_CITIES): void {
  const keys = new Set(cities.map((city) => city.cityKey));
  if (keys.size !== cities.length) throw new Error('supportedCities registry has duplicate cityKey values');

  const unplaced = cities.find((city) => !Number.isFinite(city.lat) || !Number.isFinite(city.lng));
  if (unplaced) throw new Error(`supported city ${unplaced.cityKey} is missing lat/lng`);

  // `defineCities` doesn't fill in this field itself, so it must come from overrides or be added
  // before the list is checked.
  const unmeasured = cities.find((city) => !city.minimumInventory);
  if (unmeasured) throw new Error(`supported city ${unmeasured.cityKey} is missing minimumInventory`);

  const orphan = cities.find((city) => city.parentCityKey && !keys.has(city.parentCityKey));
  if (orphan)
    throw new Error(`supported city ${orphan.cityKey} references missing parent ${orphan.parentCityKey}`);

  const hostKeys = cities.filter((city) => city.tier === 'world_cup_host').map((city) => city.cityKey);
  const missingHost = WORLD_CUP_2026_HOST_CITY_KEYS.find((key) => !hostKeys.includes(key));
  if (missingHost) throw new Error(`supported city registry missing World Cup host city ${missingHost}`);

  // The search above finds a host that is missing. The count also catches a city that has the host
  // tier without being an expected host.
  if (hostKeys.length !== WORLD_CUP_2026_HOST_CITY_COUNT) {
    throw new Error(
      `supported city registry has ${hostKeys.length} world_cup_host cities; expected ${WORLD_CUP_2026_HOST_CITY_COUNT}`,
    );
  }
}
