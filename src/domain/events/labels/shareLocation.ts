import { collapseWhitespace, trimToEmpty } from '@/core/text/trim';
import { resolveBackendCityKey, resolveBackendCityKeyFromName } from '@/domain/geography/backendCityKeys';

import { joinLine } from './displayText';
import { formatMetroLocalAreaLabel } from './localAreaLabels';
import { sanitizePublicLocationCopy } from './streetAddress';
import { formatVenueDisplayName, isGenericMetroLabel } from './venueNames';

export interface ShareLocationInput {
  venueName?: string | null;
  neighborhood?: string | null;
  region?: string | null;
  addressDisplay?: string | null;
  cityName?: string | null;
  city?: string | null;
  cityKey?: string | null;
}

const BANNED_SHARE_LOCATION_LABELS = new Set(['new york metro', 'nyc', 'nj metro']);
const CITY_KEY_SHARE_LABELS = new Map([
  ['nyc-new-jersey', 'New York, NY'],
  ['new-york-ny-us', 'New York, NY'],
]);
const ADDRESS_CITY_STATE_PATTERN = /,([^,]+), ?([A-Z]{2})(?: \d{5}(?:-\d{4})?)?$/;
const MAX_REGION_CODE_LENGTH = 3;

const clean = (value: unknown) => collapseWhitespace(trimToEmpty(value));

export function isBannedShareLocationLabel(value: unknown): boolean {
  const label = clean(value).toLowerCase();
  return isGenericMetroLabel(label) || BANNED_SHARE_LOCATION_LABELS.has(label);
}

function shareable(value: unknown): string {
  return isBannedShareLocationLabel(value) ? '' : clean(value);
}

export function extractCityStateFromAddress(address: unknown): string | null {
  const [, rawCity, state] = ADDRESS_CITY_STATE_PATTERN.exec(clean(address)) ?? [];
  const city = shareable(rawCity);
  return city ? `${city}, ${state}` : null;
}

function formatCityArea(input: ShareLocationInput, region: string): string {
  const cityName = clean(input.cityName) || clean(input.city);
  const backendKey =
    resolveBackendCityKey(input.cityKey) ?? resolveBackendCityKeyFromName(cityName) ?? clean(input.cityKey);
  const city = shareable(cityName);
  const keyLabel = CITY_KEY_SHARE_LABELS.get(backendKey);
  if (keyLabel && !city) return keyLabel;

  const localArea = shareable(formatMetroLocalAreaLabel({ cityKey: input.cityKey ?? backendKey, cityName }));
  if (localArea) return localArea;
  return city && !city.includes(region) ? `${city}, ${region}` : city;
}

function formatArea(input: ShareLocationInput): string {
  const region = shareable(input.region);
  const neighborhood = shareable(input.neighborhood);
  if (!neighborhood)
    return extractCityStateFromAddress(input.addressDisplay) ?? formatCityArea(input, region);
  return region && region.length <= MAX_REGION_CODE_LENGTH ? `${neighborhood}, ${region}` : neighborhood;
}

export function formatEventLocation(input: ShareLocationInput): string {
  return joinLine(
    formatVenueDisplayName(sanitizePublicLocationCopy(clean(input.venueName))),
    formatArea(input),
  );
}
