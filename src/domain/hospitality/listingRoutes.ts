import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';

const ROUTE_ID_PREFIX = 'hospitality:';
const LINKED_ID = /hospitality-event\/([^/?#]+)/i;

/** The id under which a listing travels among ordinary events. */
export function toHospitalityEventRouteId(listingId: string): string {
  return `${ROUTE_ID_PREFIX}${listingId}`;
}

export function parseHospitalityEventRouteId(routeId: string | null | undefined): string | null {
  return routeId?.startsWith(ROUTE_ID_PREFIX) ? trimToNull(routeId.slice(ROUTE_ID_PREFIX.length)) : null;
}

export function isHospitalityEventRouteId(routeId: string | null | undefined): boolean {
  return parseHospitalityEventRouteId(routeId) !== null;
}

/** The listing behind an app link or a web link. */
export function parseHospitalityEventDeepLink(link: string | null | undefined): string | null {
  const id = LINKED_ID.exec(link ?? '')?.[1]?.trim();
  return isUuid(id) ? id : null;
}
