import { trimToEmpty, trimToLowerCase } from '@/core/text/trim';
import { readNumber } from '@/core/values/read';
import { type JsonObject } from '@/domain/events/rowValues';
import { TICKETMASTER_DISCOVERY_SOURCE_NAME } from '@/domain/events/sources/ingestionSources';
import { isMappablePosition } from '@/domain/geography/mappablePosition';
import { parseMapCoordinateValue } from '@/domain/map/mapCoordinates';

import { isGenericPlaceName, isSuspiciousGeneratedName } from './text/placeNameSafety';
import type { WatchPlace } from './watchPlace';

export const MAP_LISTED_VENUE_TYPES = [
  'sports_bar',
  'bar_pub',
  'nightlife',
  'sports_venue',
  'event_venue',
  'restaurant',
  'music_venue',
  'bar',
  'pub',
  'cocktail_bar',
  'wine_bar',
  'brewery',
  'beer_garden',
  'cantina',
  'mezcaleria',
  'pulqueria',
  'jazz_club',
  'karaoke_bar',
  'speakeasy',
  'taqueria',
  'seafood_restaurant',
  'steakhouse',
  'food_hall',
] as const;

const PIN_TRUST = ['official', 'official_source', 'verified', 'venue_verified', 'community_confirmed'];
const LAUNCH_MAP_TRUST = ['official_source', 'venue_verified', 'community_confirmed'];
const VERIFIED_LEVEL = 2;
const JUNK_NAME = /^(?:home|one\s*star|team\s*power|elevated|untitled|n\/?a)$|^(?:test|dummy|placeholder)\b/i;

export const VERIFIED_WATCH_PLACE_OR_FILTER = `verification.in.(${PIN_TRUST.join(',')}),verification_level.gte.${VERIFIED_LEVEL}`;

export const LAUNCH_MAP_WATCH_PLACE_OR_FILTER = [
  `source_name.eq.${TICKETMASTER_DISCOVERY_SOURCE_NAME}`,
  `verification.in.(${LAUNCH_MAP_TRUST.join(',')})`,
  `verification_level.gte.${VERIFIED_LEVEL}`,
  `venue_type.in.(${MAP_LISTED_VENUE_TYPES.join(',')})`,
].join(',');

const hasVerifiedLevel = (row: JsonObject) => (readNumber(row.verification_level) ?? 0) >= VERIFIED_LEVEL;

export function isJunkWatchPlaceName(value: unknown): boolean {
  const name = trimToEmpty(value);
  if (name.length < 2 || (name.length <= 3 && !/^\d/.test(name))) return true;
  return isGenericPlaceName(name) || isSuspiciousGeneratedName(name) || JUNK_NAME.test(name);
}

export function hasPublicPinLifecycle(row: JsonObject): boolean {
  return (
    row.is_active !== false && !row.merged_into_place_id && (row.submission_status || 'active') === 'active'
  );
}

export function hasMappableCoordinates(row: JsonObject): boolean {
  return isMappablePosition({ lat: parseMapCoordinateValue(row.lat), lng: parseMapCoordinateValue(row.lng) });
}

export function isVerifiedActivePublicPinPlace(row: JsonObject): boolean {
  return (
    hasPublicPinLifecycle(row) &&
    !isJunkWatchPlaceName(row.name) &&
    hasMappableCoordinates(row) &&
    (PIN_TRUST.includes(trimToLowerCase(row.verification)) || hasVerifiedLevel(row))
  );
}

/** Converts a place back to its column names, for the rules above. */
export function toVisibilityRow(place: WatchPlace): JsonObject {
  return {
    name: place.name,
    lat: place.lat,
    lng: place.lng,
    is_active: place.isActive,
    merged_into_place_id: place.mergedIntoPlaceId,
    submission_status: place.submissionStatus,
    verification: place.verification,
    verification_level: place.verificationLevel,
  };
}
