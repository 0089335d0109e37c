import type { CityInventoryStatus } from './cityTypes';
import { getSupportedCity } from './supportedCities';

type CityInventoryRow = { city_key: string; inventory_status: CityInventoryStatus; fallback_needed: boolean };

/**
 * Whether each city had enough events and places before a release. At present there are no rows, so each city is judged
 * by its tier.
 */
export const CITY_INVENTORY_SNAPSHOT: { generated_at: string; cities: readonly CityInventoryRow[] } = {
  generated_at: '',
  cities: [],
};

export function getCityInventoryRowFromSnapshot(
  key: string | null | undefined,
): CityInventoryRow | undefined {
  const cityKey = getSupportedCity(key)?.cityKey ?? key?.trim();
  return CITY_INVENTORY_SNAPSHOT.cities.find((row) => row.city_key === cityKey);
}

export function getCityInventoryStatusFromSnapshot(
  key: string | null | undefined,
): CityInventoryStatus | undefined {
  return getCityInventoryRowFromSnapshot(key)?.inventory_status;
}
