import { trimToLowerCase } from '@/core/text/trim';
import { readArray } from '@/core/values/read';

/** Placeholders, sources and whole categories, which say nothing of an event's mood. */
const RESERVED = new Set([
  'undefined',
  'null',
  'nan',
  'n/a',
  'na',
  'unknown',
  'tbd',
  'none',
  '-',
  '',
  'other',
  'miscellaneous',
  'ticketmaster',
  'eventbrite',
  'music',
  'sports',
  'soccer',
  'nightlife',
  'family',
  'arts',
  'ticketed_event',
]);

export function isReservedVibeTag(tag: string): boolean {
  return RESERVED.has(trimToLowerCase(tag));
}

export function sanitizeEventVibeTags(tags: unknown): string[] {
  return readArray(tags).filter((tag): tag is string => typeof tag === 'string' && !isReservedVibeTag(tag));
}
