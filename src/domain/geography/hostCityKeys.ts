import { trimToEmpty } from '@/core/text/trim';

import type { BackendCityKey } from './cityTypes';

export const USA_WORLD_CUP_2026_HOST_CITY_KEYS: readonly BackendCityKey[] = [
  'nyc-new-jersey',
  'boston',
  'philadelphia',
  'miami',
  'atlanta',
  'dallas',
  'houston',
  'kansas-city',
  'los-angeles',
  'bay-area',
  'seattle',
];
export const MEXICO_WORLD_CUP_2026_HOST_CITY_KEYS: readonly BackendCityKey[] = [
  'mexico-city',
  'guadalajara',
  'monterrey',
];
export const CANADA_WORLD_CUP_2026_HOST_CITY_KEYS: readonly BackendCityKey[] = ['toronto', 'vancouver'];

export const WORLD_CUP_2026_HOST_CITY_KEYS: readonly BackendCityKey[] = [
  ...USA_WORLD_CUP_2026_HOST_CITY_KEYS,
  ...MEXICO_WORLD_CUP_2026_HOST_CITY_KEYS,
  ...CANADA_WORLD_CUP_2026_HOST_CITY_KEYS,
];

export function isWorldCup2026HostCity(key: string | null | undefined): boolean {
  return WORLD_CUP_2026_HOST_CITY_KEYS.includes(trimToEmpty(key));
}
