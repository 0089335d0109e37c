/*
 * Brings events and notifications into one common shape and reduces it to words that phrase
 * patterns can search. Patterns and texts must both pass through `normalizedWords`, because a
 * pattern expects exactly one space around each word. `wordsOfTarget` prepares the text, and
 * `compilePhrases` builds the patterns that are tested against it.
 */
import { foldText } from '@/core/text/fold';
import type { MaybeText } from '@/core/text/maybeText';
import { unique } from '@/core/values/lists';
import { readString } from '@/core/values/read';
import { getCanonicalEventCategory } from '@/domain/events/categories/eventCategories';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isWorldCupRelevantEvent } from '@/domain/worldCup/tournament/relevance';

import { memoizeByObject } from '../memoizeByObject';
import type { RankableNotification } from '../rankables';

/**
 * Every field is optional, so a source fills in just what it knows.
 */
export interface SceneDiscoveryTarget {
  title?: MaybeText;
  description?: MaybeText;
  tags?: readonly MaybeText[];
  category?: MaybeText;
  venueType?: MaybeText;
  venueName?: MaybeText;
  cityName?: MaybeText;
  cityKey?: MaybeText;
  isVerified?: boolean;
  event?: DiscoveryEvent;
}

const NOT_ASCII = /[^\p{ASCII}]/u;
// Skips single spaces, because replacing each of them with itself would take most of the time.
const ASCII_SEPARATORS = /[^a-z0-9]{2,}|[^a-z0-9 ]/g;

/** Words in any script, without accents: "Café Hip-Hop" becomes "cafe hip hop". */
export function normalizedWords(text: MaybeText): string {
  const folded = foldText(text);
  // Combining marks must go first. They are neither letters nor digits, so the next step would
  // otherwise split a word at each of them.
  const spaced = NOT_ASCII.test(folded)
    ? folded.replace(/\p{M}/gu, '').replace(/[^\p{L}\p{N}]+/gu, ' ')
    : folded.replace(ASCII_SEPARATORS, ' ');
  // Trimming lets callers add exactly one space at each end: "--Rock & Roll!" ends up as "rock
  // roll".
  return spaced.trim();
}

/**
 * Goes by spelling alone: "party" gives "parties", "church" gives "churches" and "concert" gives
 * "concerts".
 */
function pluralOf(phrase: string): string {
  if (phrase.endsWith('y')) return `${phrase.slice(0, -1)}ies`;
  return /(?:s|x|ch|sh)$/.test(phrase) ? `${phrase}es` : `${phrase}s`;
}

/** Matches any of the phrases, or their plurals, in a text from `normalizedWords` with a space added at each end. */
export function compilePhrases(phrases: readonly string[]): RegExp | null {
  // Normalizing leaves letters, digits and spaces, so the forms need no escaping in the pattern.
  // Blank phrases are dropped, since their plural would be a bare "s".
  const forms = phrases
    .map(normalizedWords)
    .filter(Boolean)
    .flatMap((phrase) => [phrase, pluralOf(phrase)]);
  // The spaces keep matches to whole words: "art" finds " arts " but not " party ". Without
  // phrases the result is null, so callers use `?.`.
  return forms.length > 0 ? new RegExp(` (?:${forms.join('|')}) `) : null;
}

/**
 * Unlike `normalizedWords`, this keeps accents and punctuation.
 */
export function joinLowerCase(texts: readonly MaybeText[]): string {
  return texts
    .filter((text) => text?.trim())
    .join(' ')
    .toLowerCase();
}

/**
 * Includes the city, which `wordsOfTarget` omits.
 */
export function buildSceneDiscoveryHaystack(target: SceneDiscoveryTarget): string {
  const { title, description, venueName, category, venueType, cityName, tags = [] } = target;
  return joinLowerCase([title, description, venueName, category, venueType, cityName, ...tags]);
}

export interface TargetWords {
  /** Leaves out the city, because its name says nothing about taste. */
  text: string;
  category: string;
  venueType: string;
}

/**
 * The outer spaces let the first and last words match: "Live jazz" becomes " live jazz ". A
 * missing field joins as empty text.
 */
export const wordsOfTarget = memoizeByObject(
  ({ title, description, venueName, category, venueType, tags = [] }: SceneDiscoveryTarget): TargetWords => ({
    text: ` ${normalizedWords([title, description, venueName, category, venueType, ...tags].join(' '))} `,
    category: normalizedWords(category),
    venueType: normalizedWords(venueType),
  }),
);

/**
 * Memoizing gives an event the same target object again, which lets `wordsOfTarget` reuse its own
 * result too.
 */
export const eventToSceneDiscoveryTarget = memoizeByObject((event: DiscoveryEvent): SceneDiscoveryTarget => ({
  title: event.title,
  description: event.description,
  tags: unique([...event.tags, ...(event.sceneTags ?? []), ...(event.vibeTags ?? [])]),
  category: getCanonicalEventCategory(event) ?? event.category.trim().toLowerCase(),
  venueType: event.venue.type,
  venueName: event.venue.name,
  cityName: event.venue.location.city,
  cityKey: event.cityKey,
  isVerified: event.venue.verified,
  event,
}));

/**
 * The context line and entity name become tags so that they count in the searched text.
 */
export function notificationToSceneDiscoveryTarget({
  title,
  body,
  contextLine,
  entity,
  metadata,
}: RankableNotification): SceneDiscoveryTarget {
  return {
    title,
    description: body,
    tags: [contextLine, entity?.name].filter(Boolean),
    cityName: readString(metadata?.city),
    cityKey: readString(metadata?.city_key),
    venueName: readString(metadata?.venue),
  };
}

const SPORTS_PHRASES = compilePhrases([
  'sports',
  'soccer',
  'watch_party',
  'fan_zone',
  'world cup',
  'matchday',
]);

export const isSportsOrWorldCupContent = memoizeByObject((target: SceneDiscoveryTarget): boolean => {
  const { event } = target;
  const words = wordsOfTarget(target);
  // `||` also replaces an empty category, for which `??` would not fall back to the event.
  const category = words.category || normalizedWords(event?.category);
  // "fan event" counts as a category but not as words in the text. The category is trimmed, so it
  // needs spaces added before the pattern can match.
  if (category === 'fan event' || SPORTS_PHRASES?.test(` ${category} `) || SPORTS_PHRASES?.test(words.text))
    return true;
  return event !== undefined && isWorldCupRelevantEvent(event);
});
