import { trimToNull } from '@/core/text/trim';

const ROUTE_ID_PREFIX = 'hospitality:';

/** The id of a listing in lists and routes of ordinary events. */
export function toHospitalityEventRouteId(listingId: string): string {
  return `${ROUTE_ID_PREFIX}${listingId}`;
}

export function parseHospitalityEventRouteId(routeId: string | null | undefined): string | null {
  return routeId?.startsWith(ROUTE_ID_PREFIX) ? trimToNull(routeId.slice(ROUTE_ID_PREFIX.length)) : null;
}

export function isHospitalityEventRouteId(routeId: string | null | undefined): boolean {
  return parseHospitalityEventRouteId(routeId) !== null;
}
