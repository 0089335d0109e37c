import { quoteFilterValue } from '@/core/backend/filters';
import { trimToNull } from '@/core/text/trim';
import { isPresent } from '@/core/values/lists';
import { readRecord } from '@/core/values/read';

/** For places that share an address, such as the bars of one food hall. The map shows them as one group. */
export type SameAddressMeta = Record<'sameAddressGroup' | 'venueRole' | 'parentWatchPlaceId', string | null>;

const payloadReader = (key: string) => (payload: unknown) => trimToNull(readRecord(payload)[key]);

export const readWatchPlaceSameAddressGroup = payloadReader('same_address_group');
export const readWatchPlaceVenueRole = payloadReader('venue_role');
export const readWatchPlaceParentWatchPlaceId = payloadReader('parent_watch_place_id');

export function readWatchPlaceMapGroupingFromPayload(payload: unknown): SameAddressMeta {
  return {
    sameAddressGroup: readWatchPlaceSameAddressGroup(payload),
    venueRole: readWatchPlaceVenueRole(payload),
    parentWatchPlaceId: readWatchPlaceParentWatchPlaceId(payload),
  };
}

export function readWatchPlaceBrowseSameAddressMeta(place: Partial<SameAddressMeta>): SameAddressMeta {
  const { sameAddressGroup = null, venueRole = null, parentWatchPlaceId = null } = place;
  return { sameAddressGroup, venueRole, parentWatchPlaceId };
}

/** Quotes the keys, because their commas and brackets would otherwise be parsed as a part of the filter. */
function buildGroupFilter(field: string, groupKeys: readonly string[]): string | null {
  const keys = groupKeys.map(trimToNull).filter(isPresent);
  return keys.map((key) => `${field}.eq.${quoteFilterValue(key)}`).join(',') || null;
}

export function buildSameAddressGroupColumnOrFilter(groupKeys: readonly string[]): string | null {
  return buildGroupFilter('same_address_group', groupKeys);
}
