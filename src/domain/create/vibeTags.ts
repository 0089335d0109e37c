import { trimToLowerCase } from '@/core/text/trim';
import { readArray } from '@/core/values/read';

import { CREATE_CATEGORY_RULES } from './categoryRules';

const FURTHER_TAGS = [
  'chill',
  'latin',
  'afrobeats',
  'reggaeton',
  'outdoor',
  'indoor',
  'late night',
  'day party',
  'wellness',
  'artsy',
  'food trucks',
  'free entry',
];
const { general_event: anyEvent, ...particularEvents } = CREATE_CATEGORY_RULES;

/** Every vibe on offer, each once. Those that fit any event come first. */
export const allVibeTags: readonly string[] = [
  ...new Set([
    ...[anyEvent, ...Object.values(particularEvents)].flatMap(({ suggestedTags }) => suggestedTags),
    ...FURTHER_TAGS,
  ]),
];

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
