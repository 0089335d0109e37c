import { trimToUndefined } from '@/core/text/trim';

import type { ProfileLocation } from './profile';

/** Means that no home city is set. */
export const PLACEHOLDER_CITY = 'Your city';
const DEFAULT_COUNTRY = 'USA';

export function hasHomeCity(location: Partial<ProfileLocation> | null | undefined): boolean {
  const city = trimToUndefined(location?.city);
  return city !== undefined && city !== PLACEHOLDER_CITY;
}

/** The city is never empty, blank parts are unset, and a label names a city that is missing. */
export function reconcileProfileLocationFields(
  location: Partial<ProfileLocation> | null | undefined,
): ProfileLocation {
  const locationLabel = trimToUndefined(location?.locationLabel);
  const city = hasHomeCity(location) ? trimToUndefined(location?.city) : locationLabel;
  return {
    city: city ?? PLACEHOLDER_CITY,
    state: trimToUndefined(location?.state),
    // Where a city of no known country lies is not for the app to guess.
    country: trimToUndefined(location?.country) ?? (city ? '' : DEFAULT_COUNTRY),
    locationKey: trimToUndefined(location?.locationKey),
    locationLabel,
    coordinates: location?.coordinates ?? undefined,
  };
}

/** Takes one location whole: mixing two could pair one city's name with another's key. */
export function mergeProfileLocationFields(
  preferred: ProfileLocation,
  fallback: ProfileLocation,
): ProfileLocation {
  return hasHomeCity(preferred) ? preferred : fallback;
}
