import { trimToLowerCase, trimToNull } from '@/core/text/trim';
import { unique } from '@/core/values/lists';
import { readArray } from '@/core/values/read';
import { isValidWorldCupTeamCode } from '@/domain/worldCup/tournament/teams';

import { CREATE_CATEGORY_RULES } from './categoryRules';
import type { CreateDraft } from './createDraft';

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

const MAX_TAGS = 12;

/** The tags that a host picked, and what else they said that the event is about. */
export function listEventTags({
  vibeTags,
  eventSubtype,
  whatAreYouWatching,
  worldCupTeamCode,
}: CreateDraft): string[] {
  // A side of the tournament has a field of its own.
  const team = isValidWorldCupTeamCode(worldCupTeamCode) ? undefined : worldCupTeamCode;
  const told = [eventSubtype, whatAreYouWatching, team].flatMap((text) => trimToNull(text) ?? []);
  return unique(sanitizeEventVibeTags([...vibeTags, ...told])).slice(0, MAX_TAGS);
}
