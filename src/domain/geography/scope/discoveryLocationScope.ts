import { trimToNull } from '@/core/text/trim';
import { isPresent, unique } from '@/core/values/lists';

import { resolveDiscoveryQueryCityKeys } from '../backendCityKeys';
import type { BackendCityKey, SupportedCity } from '../cityTypes';
import { resolveKnownCountryCode } from '../countryCodes';
import {
  getMetroQueryCityKeys,
  isInsideMetro,
  type LocalArea,
  type LocalAreaInput,
  resolveLocalArea,
  UNKNOWN_LOCAL_AREA_KEY,
} from '../markets/localAreas';
import { deriveLegacyUsCityKeyVariant, getSupportedCity } from '../supportedCities';

export type DiscoveryLocationScope = LocalArea & {
  anchorCityKey: string | null;
  anchorCityName: string | null;
  backendCityKey: BackendCityKey | null;
  /** The values of the city-key column to read. Empty means that the city is unresolved. */
  queryCityKeys: string[];
  isLocalSubarea: boolean;
};

/** Metros whose rows were verified to lie under exactly these keys. */
const METRO_INVENTORY_QUERY_KEYS: Record<BackendCityKey, readonly string[]> = {
  'minneapolis-st-paul': [
    'minneapolis-st-paul',
    'minneapolis-mn-us',
    'minneapolis',
    'saint-paul',
    'minneapolis-st-paul-mn-us',
  ],
  rome: ['rome', 'roma-lazio', 'roma-rm'],
};

/** Cities whose reads may combine their key with its legacy US form. */
const ROOT_CITY_LEGACY_READ_CANARIES: ReadonlySet<BackendCityKey> = new Set([
  'albuquerque',
  'baltimore',
  'birmingham',
  'boise',
  'charlotte',
  'columbus',
  'des-moines',
  'indianapolis',
  'jacksonville',
  'louisville',
  'milwaukee',
  'nashville',
  'new-orleans',
  'oklahoma-city',
  'portland',
  'providence',
  'salt-lake-city',
]);

export function buildDiscoveryQueryCityKeys(area: LocalArea): string[] {
  const ownKey = area.localAreaKey === UNKNOWN_LOCAL_AREA_KEY ? null : area.localAreaKey;
  const keys = unique([ownKey, area.parentCityKey, ...getMetroQueryCityKeys(area.metroKey)]).filter(
    isPresent,
  );
  return keys.includes('rosarito') ? [...keys, 'rosarito_baja_california_mx'] : keys;
}

export function resolveDiscoveryLocationScope(input: LocalAreaInput): DiscoveryLocationScope {
  const { cityKey, backendCityKey } = resolveDiscoveryQueryCityKeys(input);
  const area = resolveLocalArea(input);
  const areaKeys = buildDiscoveryQueryCityKeys(area);

  return {
    ...area,
    anchorCityKey: cityKey,
    anchorCityName: trimToNull(input.cityName),
    backendCityKey,
    queryCityKeys: areaKeys.length === 0 && backendCityKey ? [backendCityKey] : areaKeys,
    isLocalSubarea: isInsideMetro(area),
  };
}

function listVerifiedMetroKeys(city: SupportedCity): readonly string[] {
  const legacyKey = ROOT_CITY_LEGACY_READ_CANARIES.has(city.cityKey) && deriveLegacyUsCityKeyVariant(city);
  return METRO_INVENTORY_QUERY_KEYS[city.cityKey] ?? (legacyKey ? [city.cityKey, legacyKey] : []);
}

/** Whether one read may span the whole metro. A top-level city qualifies only with its verified keys. */
export function shouldQueryMetroInventory(scope: DiscoveryLocationScope): boolean {
  if (scope.queryCityKeys.length <= 1) return false;
  if (scope.isLocalSubarea) return true;

  const city = getSupportedCity(scope.backendCityKey);
  if (!city || city.parentCityKey) return false;

  const verifiedKeys = listVerifiedMetroKeys(city);
  return (
    scope.localAreaKey === city.cityKey &&
    scope.metroKey === city.cityKey &&
    scope.state?.trim().toLowerCase() === city.region?.toLowerCase() &&
    resolveKnownCountryCode(scope.country) === city.country &&
    scope.queryCityKeys.length === verifiedKeys.length &&
    verifiedKeys.every((key) => scope.queryCityKeys.includes(key))
  );
}
