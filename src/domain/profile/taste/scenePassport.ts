/*
 * Stores a member's scene preferences together with the display vibes in one list of text tags,
 * and reads them back. For a save, mergeVibeTagsForSave writes the vibes as labelled tags and
 * appends the encoded passport; splitProfileVibes takes such a list apart again. The prefix tells
 * the two sorts of tag apart, so encoding and decoding must agree on it and on the names of the
 * kinds.
 */
import { readOneOf } from '@/core/values/read';

export const SCHEDULE_PREFERENCES = ['anytime', 'weeknights', 'weekends', 'late_night'] as const;
export const PRICE_PREFERENCES = ['any', 'budget', 'mid', 'premium'] as const;
export const DISTANCE_PREFERENCES = ['near_me', 'city', 'metro', 'anywhere'] as const;

export type ProfileScenePassport = {
  favoriteCategories: string[];
  eventIntents: string[];
  venueVibes: string[];
  favoriteLeagues: string[];
  neighborhoods: string[];
  schedulePreference: (typeof SCHEDULE_PREFERENCES)[number];
  pricePreference: (typeof PRICE_PREFERENCES)[number];
  distancePreference: (typeof DISTANCE_PREFERENCES)[number];
};

export const DEFAULT_PROFILE_SCENE_PASSPORT: ProfileScenePassport = {
  favoriteCategories: [],
  eventIntents: [],
  venueVibes: [],
  favoriteLeagues: [],
  neighborhoods: [],
  schedulePreference: 'anytime',
  pricePreference: 'any',
  distancePreference: 'near_me',
};

// The scene passport has no columns of its own. It is stored in the vibe tags as "scene:<kind>:<value>".
const SCENE_TAG_PREFIX = 'scene:';

type Vibe = { id: string; label: string };

export function isSceneEncodedVibeTag(tag: string): boolean {
  return tag.startsWith(SCENE_TAG_PREFIX);
}

export function encodeProfileScenePassport(passport: ProfileScenePassport): string[] {
  // A default is left out of the tags, and decoding fills it in again. The fallbacks in
  // decodeProfileScenePassport must therefore equal the defaults above, or a saved default would
  // be read as another value.
  const unlessDefault = (field: 'schedulePreference' | 'pricePreference' | 'distancePreference') =>
    passport[field] === DEFAULT_PROFILE_SCENE_PASSPORT[field] ? [] : [passport[field]];

  // Neighborhoods are the only values changed here: " Soho " is stored as "soho", and blank names
  // are dropped, so the original capitals don't come back.
  const valuesByKind = {
    category: passport.favoriteCategories,
    intent: passport.eventIntents,
    vibe: passport.venueVibes,
    league: passport.favoriteLeagues,
    neighborhood: passport.neighborhoods.map((name) => name.trim().toLowerCase()).filter(Boolean),
    schedule: unlessDefault('schedulePreference'),
    price: unlessDefault('pricePreference'),
    distance: unlessDefault('distancePreference'),
  };
  return Object.entries(valuesByKind).flatMap(([kind, values]) =>
    values.map((value) => `${SCENE_TAG_PREFIX}${kind}:${value}`),
  );
}

export function decodeProfileScenePassport(tags: readonly string[]): ProfileScenePassport {
  const valuesOf = (kind: string) => {
    const prefix = `${SCENE_TAG_PREFIX}${kind}:`;
    // Only the prefix is cut off, so "scene:league:a:b" gives "a:b" and a value may contain
    // colons.
    return tags.filter((tag) => tag.startsWith(prefix)).map((tag) => tag.slice(prefix.length));
  };
  // If a single-choice kind occurs more than once, its last tag counts. readOneOf checks it
  // against the allowed values.
  return {
    favoriteCategories: valuesOf('category'),
    eventIntents: valuesOf('intent'),
    venueVibes: valuesOf('vibe'),
    favoriteLeagues: valuesOf('league'),
    neighborhoods: valuesOf('neighborhood'),
    schedulePreference: readOneOf(valuesOf('schedule').at(-1), SCHEDULE_PREFERENCES) ?? 'anytime',
    pricePreference: readOneOf(valuesOf('price').at(-1), PRICE_PREFERENCES) ?? 'any',
    distancePreference: readOneOf(valuesOf('distance').at(-1), DISTANCE_PREFERENCES) ?? 'near_me',
  };
}

/** Reads "<id>:<label>". A tag without a label gets its name from its id. */
function parseLabelledTag(tag: string): Vibe {
  // Splits at the first colon, so a label may contain colons but an id may not. "late_night" has
  // none and becomes the label "late night"; a tag that starts with a colon is also taken whole.
  const colon = tag.indexOf(':');
  return colon > 0
    ? { id: tag.slice(0, colon), label: tag.slice(colon + 1) }
    : { id: tag, label: tag.replaceAll('_', ' ') };
}

export function splitProfileVibes(storedTags: readonly string[] | null | undefined) {
  const tags = storedTags ?? [];
  // Scene tags are removed before parsing, as "scene:vibe:park" would otherwise show up as a vibe
  // with the id "scene".
  return {
    displayVibes: tags.filter((tag) => !isSceneEncodedVibeTag(tag)).map(parseLabelledTag),
    scenePassport: decodeProfileScenePassport(tags),
  };
}

export function mergeVibeTagsForSave(
  displayVibes: readonly Vibe[],
  passport: ProfileScenePassport,
): string[] {
  return [...displayVibes.map(({ id, label }) => `${id}:${label}`), ...encodeProfileScenePassport(passport)];
}
