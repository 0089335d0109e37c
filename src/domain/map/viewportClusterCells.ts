import { isPresent, uniqueBy } from '@/core/values/lists';
import { readArray, readNumeric, readRecord } from '@/core/values/read';

/** One square of the backend's grid, with the mean position of what it holds. */
export type ViewportClusterCell = {
  cell: string;
  lat: number;
  lng: number;
  event_count: number;
  place_count: number;
};

const CELL_NAME = /^-?\d+:-?\d+$/;
const MAX_CELLS = 200;

function readCount(value: unknown): number {
  const count = readNumeric(value) ?? 0;
  return Number.isSafeInteger(count) && count > 0 ? count : 0;
}

function parseCell(item: unknown): ViewportClusterCell | null {
  const row = readRecord(item);
  const lat = readNumeric(row.lat);
  const lng = readNumeric(row.lng);
  if (typeof row.cell !== 'string' || !CELL_NAME.test(row.cell)) return null;
  if (lat === null || lng === null || Math.abs(lat) > 90 || Math.abs(lng) > 180) return null;

  const counts = { event_count: readCount(row.event_count), place_count: readCount(row.place_count) };
  return counts.event_count + counts.place_count > 0 ? { cell: row.cell, lat, lng, ...counts } : null;
}

export function parseViewportMapClusterCells(value: unknown): ViewportClusterCell[] {
  return uniqueBy(readArray(value).map(parseCell).filter(isPresent), ({ cell }) => cell).slice(0, MAX_CELLS);
}
