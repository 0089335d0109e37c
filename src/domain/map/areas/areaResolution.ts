/*
 * Decides which market area a place or an event belongs to, and whether an area falls under a
 * filter. A base area comes from the address text or stored keys, and coordinates or a name may
 * then replace it with a finer area inside it. Coordinates alone therefore cannot move an item out
 * of the area that its address names.
 */
import { unique } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { getMarketAreaByKey, resolveMarketAreaKeyFromText } from '@/domain/geography/markets/marketAreas';
import type { WatchPlace } from '@/domain/places/watchPlace';
import { memoizeByObject } from '@/domain/ranking/memoizeByObject';

import { resolveAreaIdFromCoordinates } from './areaBounds';

export const ALL_MAP_AREAS_ID = 'all';

export type AreaPlace = Partial<
  Pick<WatchPlace, 'name' | 'addressDisplay' | 'cityName' | 'cityKey' | 'lat' | 'lng'>
>;

/**
 * Ordered from the area itself to its city and metro. For a whole city the first two keys are
 * equal and merge, so the second entry, which getMapAreaParentKey reads, is then the metro.
 */
export function listAreaLineage(areaId: string | null): string[] {
  const area = getMarketAreaByKey(areaId);
  return area ? unique([area.areaKey, area.cityKey, area.metroKey]) : [];
}

export function getMapAreaParentKey(areaId: string | null): string | null {
  return listAreaLineage(areaId)[1] ?? null;
}

export function areaIdMatchesFilter(areaId: string | null, filterId: string): boolean {
  return filterId === ALL_MAP_AREAS_ID || listAreaLineage(areaId).includes(filterId);
}

/** Ignores a street with a house number: "12 Manhattan Ave" is in Brooklyn. */
function resolvePhysicalAreaId({ addressDisplay, cityName }: AreaPlace): string | null {
  // Just the first part is dropped for having a digit, so a later part with a postcode stays.
  // "Hoboken, NJ" keeps both parts.
  const localities = (addressDisplay ?? '').split(',').filter((part, index) => index > 0 || !/\d/.test(part));
  return resolveMarketAreaKeyFromText([...localities, cityName].join(', '));
}

function refineArea(base: string | null, finer: readonly (string | null)[]): string | null {
  // Takes the first candidate that lies within the base. With base "hoboken", the candidate
  // "williamsburg" is refused and the base stays. Without a base, the first candidate that is not
  // null wins.
  return finer.find((id) => id !== null && id !== base && (!base || areaIdMatchesFilter(id, base))) ?? base;
}

/**
 * Stored keys may use underscores, while area keys use hyphens: "staten_island" is looked up as
 * "staten-island".
 */
const toAreaId = (key: string | null | undefined) =>
  getMarketAreaByKey(key?.replaceAll('_', '-'))?.areaKey ?? null;

export const resolveAreaIdForPlace = memoizeByObject((place: AreaPlace): string | null =>
  refineArea(resolvePhysicalAreaId(place) ?? toAreaId(place.cityKey), [
    resolveAreaIdFromCoordinates(place.lat, place.lng),
    resolveMarketAreaKeyFromText(place.name),
  ]),
);

export const resolveAreaIdForEvent = memoizeByObject((event: DiscoveryEvent): string | null => {
  const { coordinates, address, city } = event.venue.location;
  // The most specific stored key comes first, and the address is read before falling back to the
  // city key.
  const base =
    toAreaId(event.neighborhoodKey) ??
    toAreaId(event.boroughKey) ??
    resolvePhysicalAreaId({ addressDisplay: address, cityName: city }) ??
    toAreaId(event.cityKey);
  return refineArea(base, [resolveAreaIdFromCoordinates(...coordinates), toAreaId(event.cityKey)]);
});
