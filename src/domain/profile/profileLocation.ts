import { trimToUndefined } from '@/core/text/trim';

import type { ProfileLocation } from './profile';

/** The `city` of a profile without a home city. */
export const PLACEHOLDER_CITY = 'Your city';
const DEFAULT_COUNTRY = 'USA';

export function hasHomeCity(location: Partial<ProfileLocation> | null | undefined): boolean {
  const city = trimToUndefined(location?.city);
  return city !== undefined && city !== PLACEHOLDER_CITY;
}

export function reconcileProfileLocationFields(
  location: Partial<ProfileLocation> | null | undefined,
): ProfileLocation {
  const locationLabel = trimToUndefined(location?.locationLabel);
  const city = hasHomeCity(location) ? trimToUndefined(location?.city) : locationLabel;
  return {
    city: city ?? PLACEHOLDER_CITY,
    state: trimToUndefined(location?.state),
    // Only the placeholder city gets the default country.
    country: trimToUndefined(location?.country) ?? (city ? '' : DEFAULT_COUNTRY),
    locationKey: trimToUndefined(location?.locationKey),
    locationLabel,
    coordinates: location?.coordinates ?? undefined,
  };
}

/** Returns one of the locations unchanged. A mix of both could have the name of one city and the key of the other. */
export function mergeProfileLocationFields(
  preferred: ProfileLocation,
  fallback: ProfileLocation,
): ProfileLocation {
  return hasHomeCity(preferred) ? preferred : fallback;
}
