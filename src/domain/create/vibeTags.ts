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

export const allVibeTags: readonly string[] = [
  ...new Set([
    ...[anyEvent, ...Object.values(particularEvents)].flatMap(({ suggestedTags }) => suggestedTags),
    ...FURTHER_TAGS,
  ]),
];

/** Placeholders, sources and categories, which don't describe an event's mood. */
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

export function listEventTags({
  vibeTags,
  eventSubtype,
  whatAreYouWatching,
  worldCupTeamCode,
}: CreateDraft): string[] {
  // A World Cup team has its own field, so it isn't added as a tag.
  const team = isValidWorldCupTeamCode(worldCupTeamCode) ? undefined : worldCupTeamCode;
  const told = [eventSubtype, whatAreYouWatching, team].flatMap((text) => trimToNull(text) ?? []);
  return unique(sanitizeEventVibeTags([...vibeTags, ...told])).slice(0, MAX_TAGS);
}
