/*
 * Builds the area chips of the map with their counts, filters events and places by a chosen chip,
 * and computes the map region that frames a chip. Counting and filtering both resolve an item to
 * one area and then use that area's lineage, so an item in a neighbourhood also belongs to its
 * city. The area with the id "all" matches everything.
 */
import { t } from '@i18n/i18n';

import { groupBy } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import {
  getMarketAreaByKey,
  getMarketAreaChildren,
  type MarketArea,
} from '@/domain/geography/markets/marketAreas';
import { NYC_BOROUGH_KEYS } from '@/domain/geography/markets/marketTables';

import { boundsToRegion, type MapRegion } from '../mapGeometry';
import { type AreaBounds, getAreaBounds } from './areaBounds';
import {
  ALL_MAP_AREAS_ID,
  areaIdMatchesFilter,
  type AreaPlace,
  getMapAreaParentKey,
  listAreaLineage,
  resolveAreaIdForEvent,
  resolveAreaIdForPlace,
} from './areaResolution';

export interface MapAreaFilter {
  id: string;
  label: string;
  kind: 'all' | 'city' | 'borough' | 'neighborhood';
  parentId?: string;
  regionCode?: string;
  bounds?: AreaBounds;
  count: number;
}

const FRAME_SCALE = 1.25;
/**
 * Keeps a tiny area from being framed too closely. A span of 0.006 grows to 0.0075 with the scale
 * and is then raised to 0.01.
 */
const MIN_DELTA = 0.01;

/**
 * An area that is its own city. Others are treated as neighbourhoods within a city.
 */
const isWholeCity = ({ areaKey, cityKey }: MarketArea) => areaKey === cityKey;

export function filterEventsForAreaFilter(
  events: readonly DiscoveryEvent[],
  filterId: string,
): DiscoveryEvent[] {
  return events.filter((event) => areaIdMatchesFilter(resolveAreaIdForEvent(event), filterId));
}

export function filterPlacesForAreaFilter<Place extends AreaPlace>(
  places: readonly Place[],
  filterId: string,
): Place[] {
  return places.filter((place) => areaIdMatchesFilter(resolveAreaIdForPlace(place), filterId));
}

/**
 * Bounds stay undefined for an area without a known box, and areaFilterRegion then gives null.
 */
function toChip(area: MarketArea, count: number): MapAreaFilter {
  const chip = {
    id: area.areaKey,
    label: area.displayName,
    regionCode: area.regionCode ?? undefined,
    bounds: getAreaBounds(area.areaKey),
    count,
  };
  if (!isWholeCity(area))
    return { ...chip, kind: 'neighborhood', parentId: getMapAreaParentKey(area.areaKey) ?? undefined };
  return { ...chip, kind: NYC_BOROUGH_KEYS.includes(area.areaKey) ? 'borough' : 'city' };
}

export function buildMapAreaFilters({
  backendCityKey,
  events = [],
  places = [],
  selectedAreaId = ALL_MAP_AREAS_ID,
}: {
  backendCityKey: string | null | undefined;
  events?: readonly DiscoveryEvent[];
  places?: readonly AreaPlace[];
  selectedAreaId?: string;
}): MapAreaFilter[] {
  // The backend key leads to its metro, whose whole cities become the top chips. If there are
  // none, the result is empty, without even the "all" chip.
  const cities = getMarketAreaChildren(getMarketAreaByKey(backendCityKey)?.metroKey).filter(isWholeCity);
  if (cities.length === 0) return [];

  const areaIds = [
    ...events.map((event) => resolveAreaIdForEvent(event)),
    ...places.map((place) => resolveAreaIdForPlace(place)),
  ];
  // Each item is listed under its area and the parents of that area. An item without a known area
  // has an empty lineage, so it adds to no area but still counts in "all", which uses
  // areaIds.length.
  const itemsByArea = groupBy(areaIds.flatMap(listAreaLineage), (areaId) => areaId);
  const toCountedChip = (area: MarketArea) => toChip(area, itemsByArea.get(area.areaKey)?.length ?? 0);
  // Selecting a city or one of its neighbourhoods opens the same city: both "brooklyn" and
  // "bushwick" list Brooklyn's neighbourhoods.
  const openCityKey = getMarketAreaByKey(selectedAreaId)?.cityKey;

  return [
    { id: ALL_MAP_AREAS_ID, label: t('places.allAreas'), kind: 'all', count: areaIds.length },
    ...cities.flatMap((city) => {
      const districts = city.areaKey === openCityKey ? getMarketAreaChildren(city.areaKey) : [];
      // Empty neighbourhoods are hidden, except the selected one, whose chip would otherwise
      // vanish while its filter is active. Cities skip this test and stay listed at 0.
      const isListed = ({ id, count }: MapAreaFilter) => count > 0 || id === selectedAreaId;
      return [toCountedChip(city), ...districts.map(toCountedChip).filter(isListed)];
    }),
  ];
}

export function areaFilterRegion({ bounds }: Pick<MapAreaFilter, 'bounds'>): MapRegion | null {
  if (!bounds) return null;
  const [west, south, east, north] = bounds;
  const region = boundsToRegion({ west, south, east, north });
  return {
    ...region,
    latitudeDelta: Math.max(MIN_DELTA, region.latitudeDelta * FRAME_SCALE),
    longitudeDelta: Math.max(MIN_DELTA, region.longitudeDelta * FRAME_SCALE),
  };
}
