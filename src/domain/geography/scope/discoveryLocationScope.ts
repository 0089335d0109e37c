/*
 * Works out which city keys to query for a location. The input is resolved twice, once to a
 * backend city and once to a local area, and the area's keys take precedence over the backend key.
 */
import { trimToNull } from '@/core/text/trim';
import { isPresent, unique } from '@/core/values/lists';

import { resolveDiscoveryQueryCityKeys } from '../backendCityKeys';
import type { BackendCityKey } from '../cityTypes';
import {
  getMetroQueryCityKeys,
  isInsideMetro,
  type LocalArea,
  type LocalAreaInput,
  resolveLocalArea,
  UNKNOWN_LOCAL_AREA_KEY,
} from '../markets/localAreas';

export type DiscoveryLocationScope = LocalArea & {
  anchorCityKey: string | null;
  anchorCityName: string | null;
  backendCityKey: BackendCityKey | null;
  /** The values of the city-key column to query. Empty if the city is unresolved. */
  queryCityKeys: string[];
  isLocalSubarea: boolean;
};

export function buildDiscoveryQueryCityKeys(area: LocalArea): string[] {
  const ownKey = area.localAreaKey === UNKNOWN_LOCAL_AREA_KEY ? null : area.localAreaKey;
  // The place's own key comes first, then its parent's, then those of its metro. Repeated and
  // missing keys are dropped, so an unknown area outside a metro can give an empty list.
  const keys = unique([ownKey, area.parentCityKey, ...getMetroQueryCityKeys(area.metroKey)]).filter(
    isPresent,
  );
  return keys.includes('rosarito') ? [...keys, 'rosarito_baja_california_mx'] : keys;
}

export function resolveDiscoveryLocationScope(input: LocalAreaInput): DiscoveryLocationScope {
  const { cityKey, backendCityKey } = resolveDiscoveryQueryCityKeys(input);
  const area = resolveLocalArea(input);
  const areaKeys = buildDiscoveryQueryCityKeys(area);

  // The backend key is queried only if the area gave no keys. If both are missing, the list stays
  // empty.
  return {
    ...area,
    anchorCityKey: cityKey,
    anchorCityName: trimToNull(input.cityName),
    backendCityKey,
    queryCityKeys: areaKeys.length === 0 && backendCityKey ? [backendCityKey] : areaKeys,
    isLocalSubarea: isInsideMetro(area),
  };
}
