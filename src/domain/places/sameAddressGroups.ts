import { t } from '@i18n/i18n';

import { trimToEmpty, trimToNull } from '@/core/text/trim';
import { isPresent, unique, uniqueBy } from '@/core/values/lists';
import { isFiniteNumber, isOneOf } from '@/core/values/read';

import type { WatchPlace } from './watchPlace';

/** In the order in which a group lists its places. */
export const VENUE_ROLES = ['parent_venue', 'rooftop', 'private_event_room'] as const;

const RETIRED_STATUSES = new Set(['merged', 'suspended', 'rejected']);

export function collectSameAddressGroupKeys(
  places: readonly Pick<WatchPlace, 'sameAddressGroup'>[],
): string[] {
  return unique(places.map((place) => trimToNull(place.sameAddressGroup)).filter(isPresent));
}

export function isSameAddressSiblingEligible(place: Omit<WatchPlace, 'id' | 'name'>): boolean {
  return (
    trimToNull(place.sameAddressGroup) !== null &&
    !place.mergedIntoPlaceId &&
    place.isActive !== false &&
    !RETIRED_STATUSES.has(place.submissionStatus ?? 'active') &&
    isFiniteNumber(place.lat) &&
    isFiniteNumber(place.lng)
  );
}

export function mergeWatchPlaceBrowseRowsById(
  first: readonly WatchPlace[],
  second: readonly WatchPlace[],
): WatchPlace[] {
  return uniqueBy([...first, ...second], ({ id }) => id);
}

/** A display limit may cut off some places of a group. Adds them again if another place of the group is visible. */
export function injectSameAddressGroupSiblings(
  chosen: readonly WatchPlace[],
  pool: readonly WatchPlace[],
): WatchPlace[] {
  const groupKeys = new Set(collectSameAddressGroupKeys(chosen));
  const siblings = pool.filter((place) => groupKeys.has(trimToEmpty(place.sameAddressGroup)));
  return mergeWatchPlaceBrowseRowsById(chosen, siblings);
}

export function formatSameAddressVenueRole(role: string | null | undefined): string | null {
  if (!role) return null;
  return isOneOf(role, VENUE_ROLES) ? t(`places.venueRole.${role}`) : role.replaceAll('_', ' ');
}
