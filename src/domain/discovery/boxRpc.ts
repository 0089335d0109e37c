import type { BoundingBox } from '@/domain/geography/boundingBox';

export const GET_WATCH_PLACE_IDS_IN_BBOX_RPC = 'get_watch_place_ids_in_bbox';
export const GET_EVENT_IDS_IN_BBOX_RPC = 'get_event_ids_in_bbox';
export const NEARBY_WATCH_PLACE_ID_LIMIT = 400;
const WATCH_PLACE_BBOX_RPC_MAX_AXIS_DEGREES = 5;

function isEligibleAxis(low: number, high: number, edge: number): boolean {
  return low >= -edge && high <= edge && low <= high && high - low <= WATCH_PLACE_BBOX_RPC_MAX_AXIS_DEGREES;
}

export function isBboxEligibleForWatchPlaceIdsRpc({ south, north, west, east }: BoundingBox): boolean {
  return isEligibleAxis(south, north, 90) && isEligibleAxis(west, east, 180);
}

export function buildBoxArgs({ south, north, west, east }: BoundingBox) {
  return { p_south: south, p_north: north, p_west: west, p_east: east };
}

/** The box as the conditions of a table read, for `.or()`. */
export function buildBoxFilter({ south, north, west, east }: BoundingBox): string {
  return `and(lat.gte.${south},lat.lte.${north},lng.gte.${west},lng.lte.${east})`;
}
