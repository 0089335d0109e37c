import { collapseWhitespace } from '@/core/text/trim';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';

import { joinLine, normalizeWhitespace } from './displayText';

const VENUE_AREA_SUFFIXES = new Map([
  ['brooklyn', 'Brooklyn'],
  ['manhattan', 'Manhattan'],
  ['queens', 'Queens'],
  ['bronx', 'Bronx'],
  ['staten island', 'Staten Island'],
  ['rutherford', 'Rutherford, NJ'],
  ['hoboken', 'Hoboken, NJ'],
  ['jersey city', 'Jersey City, NJ'],
]);
const GENERIC_METRO_LABELS = new Set([
  'nyc/jersey',
  'nyc / jersey',
  'nyc metro',
  'nearby',
  'global',
  'unknown',
  'your city',
  'travel mode',
  'city',
]);
const PLACEHOLDER_VENUE_NAMES = new Set(['', 'venue', 'unknown venue', 'tbd']);
const SPACED_DASH = / [-–—] /;

function splitVenueSuffix(name: string | null | undefined): { venue: string; area?: string } {
  const parts = normalizeWhitespace(name).split(SPACED_DASH);
  const area = parts.length > 1 ? VENUE_AREA_SUFFIXES.get(parts.at(-1)?.toLowerCase() ?? '') : undefined;
  return { venue: (area ? parts.slice(0, -1) : parts).join(' '), area };
}

export function formatVenueDisplayName(name: string | null | undefined): string {
  return splitVenueSuffix(name).venue;
}

export function formatVenueNameWithSpace(
  venueName: string | null | undefined,
  spaceName: string | null | undefined,
): string {
  const venue = formatVenueDisplayName(venueName);
  const space = normalizeWhitespace(spaceName);
  return venue.toLowerCase().includes(space.toLowerCase()) ? venue : joinLine(venue, space);
}

/** Whether the label is too vague for a place, such as "nearby". */
export function isGenericMetroLabel(label: string): boolean {
  const text = collapseWhitespace(label).toLowerCase();
  const spansBothStates = text.includes('new jersey') && (text.includes('nyc') || text.includes('new york'));
  return spansBothStates || GENERIC_METRO_LABELS.has(text);
}

export function isPlaceholderVenueName(name: string | null | undefined): boolean {
  return PLACEHOLDER_VENUE_NAMES.has(normalizeWhitespace(name).toLowerCase());
}

export function formatEventLocationLine(input: {
  venueName?: string | null;
  neighborhood?: string | null;
  city?: string | null;
  cityKey?: string | null;
}): string {
  const { venue, area } = splitVenueSuffix(input.venueName);
  const venueArea = venue.toLowerCase().includes('rockefeller center') ? 'Manhattan' : area;
  const city = localizeStoredCityName(normalizeWhitespace(input.city), input.cityKey);
  const showsCity = !venueArea && !isGenericMetroLabel(city) && !isPlaceholderVenueName(city);

  const pieces = isPlaceholderVenueName(venue) ? [] : [venue];
  for (const candidate of [normalizeWhitespace(input.neighborhood) || venueArea, showsCity && city]) {
    if (candidate && !pieces.some((piece) => piece.toLowerCase().includes(candidate.toLowerCase()))) {
      pieces.push(candidate);
    }
  }
  return joinLine(...pieces);
}
