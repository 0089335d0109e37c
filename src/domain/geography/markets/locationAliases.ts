import { foldText } from '@/core/text/fold';
import { trimToLowerCase } from '@/core/text/trim';
import { groupBy } from '@/core/values/lists';

import { resolveBackendCityKeyFromName } from '../backendCityKeys';
import { NEIGHBORHOODS } from '../registry/neighborhoods';
import { getSupportedCity, listMetroChildren } from '../supportedCities';
import { MARKET_AREAS, NYC_BOROUGH_KEYS } from './marketTables';

export type LocationAlias = {
  type: 'neighborhood' | 'city';
  displayName: string;
  metroKey: string;
  parentCityKey: string;
  borough?: string;
  state?: string;
  country?: string;
};

type AliasRow = readonly [key: string, type: LocationAlias['type'], displayName: string, cityKey: string];

const ALIAS_ROWS: readonly AliasRow[] = [
  ...NEIGHBORHOODS.map(({ key, name, cityKey }): AliasRow => [key, 'neighborhood', name, cityKey]),
  // Other keys that providers have used for their rows.
  ['pacific-beach-san-diego', 'neighborhood', 'Pacific Beach', 'san-diego'],
  ['pb', 'neighborhood', 'Pacific Beach', 'san-diego'],
  ['minneapolis-mn-us', 'city', 'Minneapolis', 'minneapolis'],
  ['roma-lazio', 'city', 'Rome', 'rome'],
  ['roma-rm', 'city', 'Rome', 'rome'],
];

function toLocationAlias([, type, displayName, cityKey]: AliasRow): LocationAlias {
  const city = getSupportedCity(cityKey);
  const metroKey = city?.parentCityKey ?? cityKey;
  const borough = NYC_BOROUGH_KEYS.includes(cityKey) ? city?.city : undefined;
  return {
    type,
    displayName,
    metroKey,
    // A borough is a part of New York, not a separate city.
    parentCityKey: borough || type === 'city' ? metroKey : cityKey,
    borough,
    state: city?.region,
    country: city?.country,
  };
}

export const LOCATION_ALIASES: ReadonlyMap<string, LocationAlias> = new Map(
  ALIAS_ROWS.map((row) => [row[0], toLocationAlias(row)]),
);

const aliasKeysByMetro = groupBy(LOCATION_ALIASES.keys(), (key) => LOCATION_ALIASES.get(key)?.metroKey);

export function getLocationAlias(key: string | null | undefined): LocationAlias | undefined {
  return LOCATION_ALIASES.get(trimToLowerCase(key));
}

export function listLocationAliasKeysForMetro(metroKey: string): readonly string[] {
  return aliasKeysByMetro.get(metroKey.trim().toLowerCase()) ?? [];
}

/** Whether the metro's rows are stored under several local areas, so that queries must include all of them. */
export function metroHasExpandedInventory(metroKey: string | null | undefined): boolean {
  const key = trimToLowerCase(metroKey);
  return listMetroChildren(key).length > 0 || listLocationAliasKeysForMetro(key).length > 0;
}

export function resolveLocationAliasKeyFromName(name: string | null | undefined): string | null {
  const folded = foldText(name);
  if (!folded) return null;

  return (
    MARKET_AREAS.find((area) => area.pattern.test(folded))?.areaKey ??
    resolveBackendCityKeyFromName(folded) ??
    null
  );
}
