import { collapseWhitespace, trimToNull } from '@/core/text/trim';
import { readRecord, readStringList } from '@/core/values/read';
import { joinLine } from '@/domain/events/labels/displayText';
import { getMarketAreaByKey, type MarketArea } from '@/domain/geography/markets/marketAreas';
import { type AreaPlace, resolveAreaIdForPlace } from '@/domain/map/areas/areaResolution';

import { formatVenueTypeLabel } from './placeCategoryLabel';
import { isBadWatchPlaceDescription } from './placeDescription';

const SEARCH_TEXT_FIELDS = [
  'name',
  'title',
  'venueName',
  'venue_name',
  'description',
  'spotDescription',
  'venueType',
  'venue_type',
  'category',
  'address',
  'addressDisplay',
  'address_display',
  'cityName',
  'city_name',
  'city',
  'neighborhood',
];

/** Matches only whole words. `\b` wouldn't find the end of "café". */
const wholeWord = (pattern: string) =>
  new RegExp(`(?:^|[^\\p{L}\\p{N}_])(?:${pattern})(?![\\p{L}\\p{N}_])`, 'u');

/** The first match wins. */
const CATEGORY_RULES = [
  ['sports_bar', wholeWord('sports? ?bar')],
  ['fan_zone', wholeWord('fan ?zone')],
  ['community_center', wholeWord('community ?cent(?:er|re)')],
  ['nightclub', wholeWord('(?:night ?)?club')],
  ['pub', wholeWord('pub')],
  ['rooftop', wholeWord('rooftop')],
  ['restaurant', wholeWord('restaurant|eatery')],
  ['cafe', wholeWord('caf[eé]|coffee ?shop')],
  ['bar', wholeWord('bar')],
  ['stadium', wholeWord('stadium')],
  ['arena', wholeWord('arena')],
  ['university', wholeWord('university|college')],
  ['school', wholeWord('school')],
  ['store', wholeWord('store|shop')],
  ['hotel', wholeWord('hotel')],
  ['museum', wholeWord('museum')],
  ['gallery', wholeWord('gallery')],
  ['park', wholeWord('park')],
  ['venue', wholeWord('venue')],
] as const;

type InferredPlaceCategory = (typeof CATEGORY_RULES)[number][0] | 'unknown';

export function normalizePlaceText(value: unknown): string {
  const isWritable = typeof value === 'string' || typeof value === 'number' || typeof value === 'boolean';
  return isWritable ? collapseWhitespace(String(value)).toLowerCase() : '';
}

export function collectPlaceSearchText(place: unknown): string {
  const values =
    typeof place === 'string' ? [place] : SEARCH_TEXT_FIELDS.flatMap((field) => readRecord(place)[field]);
  return normalizePlaceText(readStringList(values).join(' '));
}

export function inferPlaceCategory(place: unknown): InferredPlaceCategory {
  const text = collectPlaceSearchText(place);
  return CATEGORY_RULES.find(([, pattern]) => pattern.test(text))?.[0] ?? 'unknown';
}

/** Ignores a street with a house number: "3200 Harlem Avenue" isn't in Harlem. */
export function inferLocalArea(place: AreaPlace): MarketArea | null {
  return getMarketAreaByKey(resolveAreaIdForPlace(place));
}

export function resolveWatchSpotCardSubtitle(
  spot: Partial<Record<'description' | 'venueType' | 'addressDisplay' | 'cityName' | 'name', string | null>>,
): string | null {
  const { name, description, addressDisplay, cityName } = spot;
  if (trimToNull(description) && !isBadWatchPlaceDescription(description)) return trimToNull(description);

  const category = inferPlaceCategory({ name, description });
  const typeLabel = formatVenueTypeLabel(spot.venueType);
  const kind = typeLabel ?? (category === 'unknown' ? null : formatVenueTypeLabel(category));
  const area = inferLocalArea({ addressDisplay, cityName })?.fullDisplayName ?? trimToNull(cityName);
  return kind && area ? joinLine(kind, area) : (trimToNull(addressDisplay) ?? typeLabel);
}
