/*
 * Derives what a member likes about going out from declared taste and a scene passport, then
 * offers it as search suggestions. Categories are inferred first, since they imply further intents
 * and venue vibes through the catalogs and the small tables below. All three lists then feed the
 * category profiles. Their order matters, because the suggestions take just the front of each
 * list.
 */
import type { Translate } from '@i18n/translationKey';

import { unique, uniqueBy } from '@/core/values/lists';
import {
  localizeSceneLabel,
  SCENE_CATEGORY_CATALOG,
  SCENE_INTENT_CATALOG,
  SCENE_VENUE_VIBE_CATALOG,
  type SceneCatalogEntry,
} from '@/domain/profile/taste/sceneCatalogs';
import {
  DEFAULT_PROFILE_SCENE_PASSPORT,
  type ProfileScenePassport,
} from '@/domain/profile/taste/scenePassport';

import {
  type Categorised,
  type DeclaredTaste,
  hasDeclaredTaste,
  type Labelled,
  resolveDeclaredTaste,
  type TasteSources,
} from './declaredTaste';
import {
  inferSceneCategories,
  RANKING_CATEGORY_RULES,
  resolveSceneCategoryProfiles,
  type SceneCategoryProfiles,
} from './sceneCategories';

export interface SceneInterestProfile
  extends
    Omit<DeclaredTaste, 'cultures'>,
    Pick<
      ProfileScenePassport,
      'neighborhoods' | 'schedulePreference' | 'pricePreference' | 'distancePreference'
    > {
  source: 'profile' | 'onboarding' | 'none';
  favoriteCategories: Labelled[];
  preferredVibes: Labelled[];
  eventIntents: Labelled[];
  venueVibes: Labelled[];
  cultureVibes: Labelled[];
  categoryProfiles: SceneCategoryProfiles;
  /**
   * When this is false, `rankNotificationsBySceneInterest` leaves its list untouched.
   */
  hasInterestSignals: boolean;
}

export type SceneSearchSuggestion = { id: string; icon: string; label: string };

type Implications = Readonly<Record<string, string>>;

/**
 * The words are looked up inside a lower-cased tribe label, so they must be lower case too.
 */
const TRIBE_WORD_INTENTS: Implications = { brunch: 'brunch', reggaeton: 'reggaeton', rooftop: 'rooftops' };
const TRIBE_WORD_VIBES: Implications = { rooftop: 'rooftop', reggaeton: 'club' };
const INTEREST_INTENTS: Implications = {
  nightlife: 'nightlife',
  music: 'live_music',
  wellness: 'yoga',
  food_drink: 'brunch',
  arts_culture: 'galleries',
};
/**
 * A category without a row, such as `music`, implies no vibe.
 */
const CATEGORY_VIBES: Implications = {
  sports: 'sports_bar',
  world_cup: 'sports_bar',
  nightlife: 'club',
  food: 'restaurant',
  arts_culture: 'gallery',
  wellness: 'park',
};
const CATEGORY_ICONS: Implications = {
  world_cup: '🏆',
  sports: '⚽',
  music: '🎵',
  food: '🍽️',
  wellness: '💚',
  arts_culture: '🎭',
  nightlife: '🍸',
};
const MAX_SUGGESTIONS = 8;

/**
 * One label can imply several ids, in table order: "Rooftop Brunch" gives `brunch` and `rooftops`
 * as intents. Repeats across tribes are left for the caller to remove.
 */
function impliedByTribeNames(tribes: readonly Categorised[], implications: Implications): string[] {
  return tribes.flatMap(({ label }) =>
    Object.entries(implications).flatMap(([word, id]) => (label.toLowerCase().includes(word) ? [id] : [])),
  );
}

/**
 * Keeps the order and drops nothing: an id that the catalog lacks becomes its own label.
 */
function withLabels(ids: readonly string[], catalog: readonly SceneCatalogEntry[]): Labelled[] {
  return ids.map((id) => ({ id, label: catalog.find((entry) => entry.id === id)?.label ?? id }));
}

/**
 * The profile wins when both are given, though single values such as the World Cup mode can still
 * come from onboarding.
 */
function sourceOf({ profile, onboarding }: TasteSources): SceneInterestProfile['source'] {
  if (profile) return 'profile';
  return onboarding ? 'onboarding' : 'none';
}

export function resolveSceneInterestProfile(sources: TasteSources): SceneInterestProfile {
  const taste = resolveDeclaredTaste(sources);
  const { cultures, ...declared } = taste;
  const passport = sources.profile?.scenePassport ?? DEFAULT_PROFILE_SCENE_PASSPORT;
  // With `??`, an explicit `false` in the profile beats `true` from onboarding.
  const worldCupModeEnabled =
    sources.profile?.worldCupTeams?.modeEnabled ?? sources.onboarding?.worldCupModeEnabled;

  const categories = inferSceneCategories(
    { ...taste, favorites: passport.favoriteCategories, worldCupModeEnabled },
    RANKING_CATEGORY_RULES,
  );
  // Passport intents go first because the suggestions use just four. The same id can come from
  // several sources, such as `brunch` from a tribe name and from a `food_drink` interest.
  const intents = unique([
    ...passport.eventIntents,
    ...categories.flatMap((category) =>
      SCENE_INTENT_CATALOG.filter((entry) => entry.categories?.includes(category)).map(({ id }) => id),
    ),
    ...impliedByTribeNames(taste.tribes, TRIBE_WORD_INTENTS),
    ...taste.interestClusters.flatMap(({ category = '' }) => INTEREST_INTENTS[category] ?? []),
  ]);
  // These stay plain ids for the category profiles. Both `sports` and `world_cup` imply
  // `sports_bar`, so repeats are normal.
  const vibes = unique([
    ...passport.venueVibes,
    ...categories.flatMap((category) => CATEGORY_VIBES[category] ?? []),
    ...impliedByTribeNames(taste.tribes, TRIBE_WORD_VIBES),
  ]);
  // `preferredVibes` and `venueVibes` share this one array, so changing either in place changes
  // both.
  const venueVibes = withLabels(vibes, SCENE_VENUE_VIBE_CATALOG);

  return {
    ...declared,
    source: sourceOf(sources),
    favoriteCategories: withLabels(categories, SCENE_CATEGORY_CATALOG),
    preferredVibes: venueVibes,
    eventIntents: withLabels(intents, SCENE_INTENT_CATALOG),
    venueVibes,
    cultureVibes: cultures,
    neighborhoods: unique(passport.neighborhoods),
    schedulePreference: passport.schedulePreference,
    pricePreference: passport.pricePreference,
    distancePreference: passport.distancePreference,
    categoryProfiles: resolveSceneCategoryProfiles({ ...taste, categories, intents, venueVibes: vibes }),
    hasInterestSignals: hasDeclaredTaste(taste) || categories.length + intents.length + vibes.length > 0,
  };
}

/** The label is in the member's language, and is also the text of the search. */
export function buildSceneSearchSuggestions(
  profile: SceneInterestProfile,
  t: Translate,
): SceneSearchSuggestion[] {
  const nameOf = ({ label }: Labelled) => localizeSceneLabel(label, t);
  // Gives up to 3 + 4 + 3 = 10 candidates. With ten different labels, the last two vibes are cut.
  // The id prefixes keep a category and an intent with the same id apart.
  const suggestions = [
    ...profile.favoriteCategories.slice(0, 3).map((category) => ({
      id: `scene_cat_${category.id}`,
      icon: CATEGORY_ICONS[category.id] ?? '✨',
      label: t('sceneSearch.nearMe', { topic: nameOf(category) }),
    })),
    ...profile.eventIntents
      .slice(0, 4)
      .map((intent) => ({ id: `scene_intent_${intent.id}`, icon: '🔍', label: nameOf(intent) })),
    ...profile.venueVibes
      .slice(0, 3)
      .map((vibe) => ({ id: `scene_vibe_${vibe.id}`, icon: '📍', label: nameOf(vibe) })),
  ];
  // Repeated labels go before the cut, so they don't use up places.
  return uniqueBy(suggestions, ({ label }) => label.toLowerCase()).slice(0, MAX_SUGGESTIONS);
}
