/*
 * Prepares lookups by map box. A bounding box becomes either the arguments of a procedure or a
 * table filter, and two gates tell the caller whether a procedure is worth trying. One gate checks
 * the box itself; the other checks a mark per client that runs out by device time.
 */
import { deviceTime } from '@/core/time/clock';
import { SECOND_MS } from '@/core/time/durations';
import type { BoundingBox } from '@/domain/geography/boundingBox';

export const GET_WATCH_PLACE_IDS_IN_BBOX_RPC = 'get_watch_place_ids_in_bbox';
export const GET_EVENT_IDS_IN_BBOX_RPC = 'get_event_ids_in_bbox';
export const NEARBY_WATCH_PLACE_ID_LIMIT = 400;
const WATCH_PLACE_BBOX_RPC_MAX_AXIS_DEGREES = 5;
const EVENT_IDS_BBOX_RPC_RECHECK_MS = 30 * SECOND_MS;

type ProcedureMissingMark = { until: number };

/**
 * Remembers for each client that the backend lacks `get_event_ids_in_bbox`, so that the app doesn't call this procedure
 * again for a while.
 */
const eventIdsMissingMarks = new WeakMap<object, ProcedureMissingMark>();

export function shouldTryEventIdsBboxRpc(client: object, now = deviceTime()): boolean {
  // A client with no mark counts as expired at 0, so it may try at once. After a mark, the next
  // try is allowed from exactly 30 seconds later, as the comparison includes equality.
  return (eventIdsMissingMarks.get(client)?.until ?? 0) <= now;
}

export function noteEventIdsBboxRpcMissing(client: object, now = deviceTime()): void {
  eventIdsMissingMarks.set(client, { until: now + EVENT_IDS_BBOX_RPC_RECHECK_MS });
}

export function clearEventIdsBboxRpcMissing(client: object): void {
  eventIdsMissingMarks.delete(client);
}

function isEligibleAxis(low: number, high: number, edge: number): boolean {
  // The order check also turns away a box across the 180° meridian, such as west 170 and east
  // -170. A span of exactly 5 degrees still passes.
  return low >= -edge && high <= edge && low <= high && high - low <= WATCH_PLACE_BBOX_RPC_MAX_AXIS_DEGREES;
}

export function isBboxEligibleForWatchPlaceIdsRpc({ south, north, west, east }: BoundingBox): boolean {
  return isEligibleAxis(south, north, 90) && isEligibleAxis(west, east, 180);
}

export function buildBoxArgs({ south, north, west, east }: BoundingBox) {
  return { p_south: south, p_north: north, p_west: west, p_east: east };
}

/** The box as a filter for `.or()` on a table. */
export function buildBoxFilter({ south, north, west, east }: BoundingBox): string {
  return `and(lat.gte.${south},lat.lte.${north},lng.gte.${west},lng.lte.${east})`;
}
