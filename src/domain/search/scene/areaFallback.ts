import { t as translate } from '@i18n/i18n';
import type { Translate } from '@i18n/translationKey';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import {
  getMapAreaDisplayName,
  getMarketAreaByKey,
  getMarketAreaChildren,
  getMarketAreaChildrenForRegion,
  type MarketArea,
} from '@/domain/geography/markets/marketAreas';
import { getMarketRegionDisplayName } from '@/domain/geography/markets/marketRegions';
import { filterEventsForAreaFilter } from '@/domain/map/areas/areaFilters';
import { getMapAreaParentKey } from '@/domain/map/areas/areaResolution';

export type SearchAreaFallbackLevel =
  | 'exact_area'
  | 'nearby_areas'
  | 'parent_area'
  | 'same_region'
  | 'metro'
  | 'broader_region';

export type SearchAreaFallback = {
  events: DiscoveryEvent[];
  level: SearchAreaFallbackLevel;
  exactAreaKey: string;
  /** An area that contains all of `events`. Null at the level "broader_region", where they may be from anywhere. */
  resolvedAreaKey: string | null;
};

const NOTICES: Partial<
  Record<SearchAreaFallbackLevel, 'nearbyAreas' | 'parentArea' | 'sameRegion' | 'metro'>
> = { nearby_areas: 'nearbyAreas', parent_area: 'parentArea', same_region: 'sameRegion', metro: 'metro' };

const isCityLevel = ({ areaKey, cityKey }: MarketArea) => areaKey === cityKey;

export function resolveSearchAreaFallback(
  events: readonly DiscoveryEvent[],
  exactAreaKey: string,
): SearchAreaFallback {
  const inAreas = (areas: readonly MarketArea[]) =>
    areas.flatMap(({ areaKey }) => filterEventsForAreaFilter(events, areaKey));
  const area = getMarketAreaByKey(exactAreaKey);
  const parentKey = getMapAreaParentKey(exactAreaKey);
  const isPartOfCity = area !== null && !isCityLevel(area);

  const steps: [SearchAreaFallbackLevel, string | null | undefined, () => DiscoveryEvent[]][] = [
    ['exact_area', exactAreaKey, () => filterEventsForAreaFilter(events, exactAreaKey)],
    [
      'nearby_areas',
      isPartOfCity ? parentKey : null,
      () =>
        inAreas(
          getMarketAreaChildren(parentKey).filter(
            (child) => child.areaKey !== exactAreaKey && !isCityLevel(child),
          ),
        ),
    ],
    [
      'parent_area',
      isPartOfCity ? parentKey : null,
      () => filterEventsForAreaFilter(events, parentKey ?? ''),
    ],
    [
      'same_region',
      area?.regionCode ? area.metroKey : null,
      () =>
        inAreas(
          getMarketAreaChildrenForRegion(area?.metroKey, area?.regionCode).filter(
            (child) => isCityLevel(child) && child.cityKey !== area?.cityKey,
          ),
        ),
    ],
    ['metro', area?.metroKey, () => filterEventsForAreaFilter(events, area?.metroKey ?? '')],
  ];
  for (const [level, resolvedAreaKey, find] of steps) {
    const found = resolvedAreaKey ? find() : [];
    if (resolvedAreaKey && found.length > 0) return { events: found, level, exactAreaKey, resolvedAreaKey };
  }
  return { events: [...events], level: 'broader_region', exactAreaKey, resolvedAreaKey: null };
}

export function formatSearchAreaFallbackNotice(
  { level, exactAreaKey, resolvedAreaKey }: SearchAreaFallback,
  t: Translate = translate,
): string | null {
  const area = getMapAreaDisplayName(exactAreaKey);
  // Only the regions around New York have names. Elsewhere, name the metro area.
  const region =
    level === 'same_region'
      ? getMarketRegionDisplayName(getMarketAreaByKey(exactAreaKey)?.regionCode)
      : undefined;
  const notice = level === 'same_region' && !region ? 'metro' : NOTICES[level];
  const parent = region ?? getMapAreaDisplayName(resolvedAreaKey);
  return notice && area && parent ? t(`sceneSearch.areaFallback.${notice}`, { area, parent }) : null;
}
