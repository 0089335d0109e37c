import { trimToNull } from '@/core/text/trim';
import { isPresent, unique } from '@/core/values/lists';
import { isFiniteNumber } from '@/core/values/read';

import type { WatchPlace } from './watchPlace';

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
