/*
 * Reads the backend's grid cells from untyped data and turns them into clusters for the map.
 * Parsing drops malformed, empty and repeated cells, and the conversion then keeps the counts that
 * fit the content mode. A separate check on the view's filters tells whether such clusters may be
 * used at all.
 */
import { t } from '@i18n/i18n';

import { trimToEmpty } from '@/core/text/trim';
import { isPresent, uniqueBy } from '@/core/values/lists';
import { readArray, readNumeric, readRecord } from '@/core/values/read';

import { type CityCluster, VIEWPORT_MAP_CLUSTER_PREFIX } from './mapClusters';

/** One square of the backend's grid, with the mean position of its events and places. */
export type ViewportClusterCell = {
  cell: string;
  lat: number;
  lng: number;
  event_count: number;
  place_count: number;
};

/**
 * Two whole numbers joined by a colon, each with an optional minus sign, such as "-12:40".
 */
const CELL_NAME = /^-?\d+:-?\d+$/;
const MAX_CELLS = 200;

function readCount(value: unknown): number {
  const count = readNumeric(value) ?? 0;
  // A missing, negative, fractional or unsafely large count becomes 0, so one bad count doesn't
  // discard a cell whose other count is good.
  return Number.isSafeInteger(count) && count > 0 ? count : 0;
}

function parseCell(item: unknown): ViewportClusterCell | null {
  const row = readRecord(item);
  const lat = readNumeric(row.lat);
  const lng = readNumeric(row.lng);
  if (typeof row.cell !== 'string' || !CELL_NAME.test(row.cell)) return null;
  if (lat === null || lng === null || Math.abs(lat) > 90 || Math.abs(lng) > 180) return null;

  const counts = { event_count: readCount(row.event_count), place_count: readCount(row.place_count) };
  // Counts of 0 and 3 keep the cell, while 0 and 0 drop it, because a cluster of nothing has no
  // use on the map.
  return counts.event_count + counts.place_count > 0 ? { cell: row.cell, lat, lng, ...counts } : null;
}

export function parseViewportMapClusterCells(value: unknown): ViewportClusterCell[] {
  // The limit comes last, so invalid and repeated cells don't use up any of the 200 places.
  return uniqueBy(readArray(value).map(parseCell).filter(isPresent), ({ cell }) => cell).slice(0, MAX_CELLS);
}

/** The backend's cells count every event and place, so they are correct only while the map has no filters. */
export function canUseUnfilteredViewportClusters(view: {
  category: string;
  area: string;
  allAreaId: string;
  searchQuery?: string | null;
  searchCategory?: string | null;
  quickFilter?: string | null;
  sceneQuery?: string | null;
  activeFilters?: object | null;
}): boolean {
  // An empty array is truthy in JavaScript, so lists need their own test: a filter with nothing
  // chosen must not count as set.
  const isSet = (value: unknown) => (Array.isArray(value) ? value.length > 0 : Boolean(value));
  return (
    view.category === 'all' &&
    view.area === view.allAreaId &&
    !trimToEmpty(view.searchQuery) &&
    !trimToEmpty(view.sceneQuery) &&
    (view.searchCategory ?? 'all') === 'all' &&
    !view.quickFilter &&
    !Object.values(view.activeFilters ?? {}).some(isSet)
  );
}

export function toViewportCityClusters(
  cells: readonly ViewportClusterCell[],
  contentMode = 'all',
  dominantCategory = 'community',
): CityCluster[] {
  return cells.flatMap(({ cell, lat, lng, event_count, place_count }): CityCluster[] => {
    const eventCount = contentMode === 'venues' ? 0 : event_count;
    const spotCount = contentMode === 'events' ? 0 : place_count;
    // Checked again after the mode has zeroed a count: a cell with 5 events and no places passes
    // the parser but gives no cluster in 'venues' mode.
    if (eventCount + spotCount === 0) return [];
    const id = `${VIEWPORT_MAP_CLUSTER_PREFIX}${cell}`;
    return [
      {
        id,
        name: t('map.viewportClusterName'),
        coordinates: [lat, lng],
        eventCount,
        spotCount,
        dominantCategory,
      },
    ];
  });
}
