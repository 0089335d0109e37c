/*
 * Scores how well an event or notification fits a scene interest profile, and sorts lists by that
 * score. A profile is compiled into kinds of rules, memoized by the profile object, and a target
 * is reduced to normalized words. Each kind adds its fixed score at most once, and the city is
 * checked separately. The boost is the sum of those matches, so the reasons and the score can't
 * disagree.
 */
import { sumBy } from '@/core/values/lists';
import {
  SCENE_CATEGORY_CATALOG,
  SCENE_INTENT_CATALOG,
  SCENE_VENUE_VIBE_CATALOG,
  type SceneCatalogEntry,
} from '@/domain/profile/taste/sceneCatalogs';

import { memoizeByObject } from '../memoizeByObject';
import { compareText, newestFirst, sortByScore } from '../ordering';
import type { RankableNotification } from '../rankables';
import { isInPreferredCity, type Labelled, preferredCityLabel } from './declaredTaste';
import type { SceneInterestProfile } from './sceneInterestProfile';
import {
  compilePhrases,
  normalizedWords,
  notificationToSceneDiscoveryTarget,
  type SceneDiscoveryTarget,
  type TargetWords,
  wordsOfTarget,
} from './sceneTarget';

/**
 * Points count once per kind: three matching favourite categories still give 20. A category, an
 * intent and the city together give 20 + 16 + 8 = 44.
 */
export const SCENE_INTEREST_BOOST = {
  category: 20,
  intent: 16,
  venueVibe: 12,
  language: 10,
  culture: 10,
  tribe: 14,
  city: 8,
  schedule: 4,
  price: 4,
  nearby: 5,
} as const;

export type SceneDiscoveryReason =
  | 'category_match'
  | 'intent_match'
  | 'venue_vibe_match'
  | 'language_match'
  | 'culture_match'
  | 'tribe_match'
  | 'city_context';
export type SceneInterestMatch = { reason: SceneDiscoveryReason; label: string; score: number };

type WordTable = Readonly<Record<string, readonly string[]>>;

/**
 * These are compared with a target's whole category after normalizing, so `watch_party` equals
 * "Watch Party". They are not searched for in the text.
 */
const CATEGORY_ALIASES: WordTable = {
  world_cup: ['world_cup'],
  sports: ['sports', 'soccer', 'football', 'watch_party', 'fan_zone', 'fan_event'],
  music: ['music', 'concert', 'live_music'],
  food: ['food', 'food_drink', 'food_festival', 'dining'],
  wellness: ['fitness', 'wellness', 'outdoors'],
  arts_culture: ['arts', 'art', 'arts_culture', 'culture', 'theater', 'comedy', 'museum'],
  nightlife: ['nightlife', 'club', 'nightclub'],
  community: ['community', 'family', 'market', 'social', 'meetup'],
};
/**
 * A language code without a row falls back to its label as the keyword.
 */
const LANGUAGE_KEYWORDS: WordTable = {
  en: ['english'],
  es: ['spanish', 'español', 'castellano'],
  pt: ['portuguese', 'português'],
  fr: ['french', 'français'],
};
const CULTURE_KEYWORDS: WordTable = {
  'culture-latam': ['latino', 'latin american', 'hispanic', 'spanish'],
  'culture-brazilian-pt': ['brazilian', 'portuguese'],
  'culture-nyc-local': ['local scene', 'city local', 'neighborhood'],
  'culture-jersey-local': ['neighborhood regular', 'local regular', 'nearby community'],
  'culture-family-friendly': ['family friendly', 'all ages'],
  'culture-lgbtq-friendly': ['lgbtq', 'pride'],
};

/**
 * One kind of evidence is enough for a rule to hold, so the parts can be given separately.
 */
type Evidence = Partial<Pick<SceneCatalogEntry, 'keywords' | 'eventCategories' | 'venueTypes'>>;
type Rule = { label: string; holdsFor: (words: TargetWords) => boolean };
type MatchKind = { reason: SceneDiscoveryReason; score: number; rules: Rule[] };

/**
 * Does the costly work once, when the rule is built. Without evidence, as for an id that the
 * catalog lacks, the rule is still created but never holds.
 */
function toRule(
  label: string,
  { keywords = [], eventCategories = [], venueTypes = [] }: Evidence = {},
): Rule {
  const phrases = compilePhrases(keywords);
  const categories = eventCategories.map(normalizedWords);
  const types = venueTypes.map(normalizedWords);
  return {
    label,
    // Category and venue type must be equal as a whole, while phrases may occur anywhere in the
    // text. The pattern has no `g` flag, so repeated `test` calls carry no position over.
    holdsFor: ({ text, category, venueType }) =>
      categories.includes(category) || types.includes(venueType) || (phrases?.test(text) ?? false),
  };
}

const entryOf = (catalog: readonly SceneCatalogEntry[], id: string) =>
  catalog.find((entry) => entry.id === id);

const catalogRules = (choices: readonly Labelled[], catalog: readonly SceneCatalogEntry[]) =>
  choices.map(({ id, label }) => toRule(label, entryOf(catalog, id)));

/** In each kind, the first matching rule wins. */
const matchKindsOf = memoizeByObject((profile: SceneInterestProfile): MatchKind[] => [
  {
    reason: 'category_match',
    score: SCENE_INTEREST_BOOST.category,
    rules: [
      ...profile.favoriteCategories.map(({ id, label }) =>
        toRule(label, { eventCategories: CATEGORY_ALIASES[id] }),
      ),
      ...profile.favoriteCategories.map(({ id, label }) =>
        toRule(label, { keywords: entryOf(SCENE_CATEGORY_CATALOG, id)?.keywords }),
      ),
    ],
  },
  {
    reason: 'intent_match',
    score: SCENE_INTEREST_BOOST.intent,
    rules: catalogRules(profile.eventIntents, SCENE_INTENT_CATALOG),
  },
  {
    reason: 'venue_vibe_match',
    score: SCENE_INTEREST_BOOST.venueVibe,
    rules: catalogRules(profile.venueVibes, SCENE_VENUE_VIBE_CATALOG),
  },
  {
    reason: 'language_match',
    score: SCENE_INTEREST_BOOST.language,
    rules: profile.languages.map(({ code, label }) =>
      toRule(label, { keywords: LANGUAGE_KEYWORDS[code] ?? [label] }),
    ),
  },
  {
    reason: 'culture_match',
    score: SCENE_INTEREST_BOOST.culture,
    rules: profile.cultureVibes.map(({ id, label }) =>
      toRule(label, { keywords: CULTURE_KEYWORDS[id] ?? [label] }),
    ),
  },
  {
    reason: 'tribe_match',
    score: SCENE_INTEREST_BOOST.tribe,
    rules: profile.tribes.map(({ label }) => toRule(label, { keywords: [label] })),
  },
]);

/**
 * Matches come in the order of the kinds, with the city last. A target that fits nothing gives an
 * empty list.
 */
export function collectSceneInterestMatches(
  target: SceneDiscoveryTarget,
  profile: SceneInterestProfile,
): SceneInterestMatch[] {
  const matches: SceneInterestMatch[] = [];
  const words = wordsOfTarget(target);
  // For categories, the alias rules of all favourites stand before the keyword rules. A target's
  // own category therefore decides the label before a word in its text can.
  for (const { reason, score, rules } of matchKindsOf(profile)) {
    const rule = rules.find(({ holdsFor }) => holdsFor(words));
    if (rule) matches.push({ reason, label: rule.label, score });
  }
  // The city needs its own check because `wordsOfTarget` leaves its name out of the text.
  if (isInPreferredCity(target, profile)) {
    matches.push({
      reason: 'city_context',
      label: preferredCityLabel(profile),
      score: SCENE_INTEREST_BOOST.city,
    });
  }
  return matches;
}

export function scoreSceneInterestBoost(target: SceneDiscoveryTarget, profile: SceneInterestProfile): number {
  return sumBy(collectSceneInterestMatches(target, profile), ({ score }) => score);
}

/**
 * `toTarget` lets callers rank any item with an id. Ties are settled by id, so equal scores don't
 * depend on the order of the input.
 */
export function rankEventsBySceneInterest<Item extends { id: string }>(
  items: readonly Item[],
  profile: SceneInterestProfile,
  toTarget: (item: Item) => SceneDiscoveryTarget,
): Item[] {
  return sortByScore(
    items,
    (item) => scoreSceneInterestBoost(toTarget(item), profile),
    (a, b) => compareText(a.id, b.id),
  );
}

/**
 * A notification's target has no category or venue type. Favourite categories can therefore match
 * through their keywords, but not through `CATEGORY_ALIASES`.
 */
export function rankNotificationsBySceneInterest<Item extends RankableNotification>(
  notifications: Item[],
  profile: SceneInterestProfile,
): Item[] {
  // Returns the same array, not a copy, and in its given order, which need not be newest first.
  if (!profile.hasInterestSignals) return notifications;
  return sortByScore(
    notifications,
    (item) => scoreSceneInterestBoost(notificationToSceneDiscoveryTarget(item), profile),
    newestFirst,
  );
}
