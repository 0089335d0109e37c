import { trimToEmpty } from '@/core/text/trim';
import { uniqueBy } from '@/core/values/lists';
import type { JsonObject } from '@/domain/events/rowValues';

import { hasMappableCoordinates } from './placeVisibility';

/** The switch for listing approved general venues together with the watch spots. It is on for everyone. */
export function universalVenueDiscoveryEnabled(): boolean {
  return true;
}

export function isApprovedGeneralVenueCard(row: JsonObject): boolean {
  return (
    trimToEmpty(row.id) !== '' &&
    trimToEmpty(row.name).length >= 2 &&
    row.general_venue_review_status === 'approved' &&
    row.submission_status === 'active' &&
    row.is_active === true &&
    !row.merged_into_place_id &&
    hasMappableCoordinates(row)
  );
}

/** Reserves up to a third of the list for general venues, so that watch spots don't crowd them out. */
export function mergeGeneralVenueRows<Row extends { id: string }>(
  primaryRows: readonly Row[],
  generalRows: readonly Row[],
  limit: number,
): Row[] {
  const cap = Math.max(1, limit);
  const distinct = (rows: readonly Row[]) => uniqueBy(rows, ({ id }) => id).filter(({ id }) => id);
  const primary = distinct(primaryRows);
  const general = distinct([...primary, ...generalRows]).slice(primary.length);
  const reserved = Math.min(general.length, Math.ceil(cap / 3));

  return [
    ...primary.slice(0, cap - reserved),
    ...general.slice(0, reserved),
    ...primary.slice(cap - reserved),
    ...general.slice(reserved),
  ].slice(0, cap);
}
