/*
 * Infers broad scene categories from favorites, interests and tribes, then builds a detailed
 * profile for five of them. inferSceneCategories produces the ids, using the interest table and
 * words in tribe names; resolveSceneCategoryProfiles takes category ids with intents and vibes and
 * keeps those that belong to each scene. Neither changes its input, and the rules are passed in,
 * so another table can take the place of RANKING_CATEGORY_RULES.
 */
import { containsAny } from '@/core/text/words';
import { isPresent, unique } from '@/core/values/lists';

import { type Categorised, lookUpInterest } from './declaredTaste';

type Scene = { eventIntents: string[]; venueVibes: string[] };

/**
 * A missing key means the category was not among the input; a present key with empty intents and
 * vibes means that none of them fitted it.
 */
export interface SceneCategoryProfiles {
  music?: Scene & { genres: string[]; artists: string[] };
  food?: Scene & { cuisines: string[] };
  wellness?: Scene & { activities: string[] };
  artsCulture?: Scene & { formats: string[] };
  nightlife?: Scene & { scenes: string[] };
}

interface CategoryRules {
  byInterest: ReadonlyMap<string, string>;
  /** A tribe whose name contains one of these words is a tribe of sports fans. */
  fanWords: readonly string[];
}

interface CategoryEvidence {
  favorites?: readonly string[];
  interestClusters: readonly Categorised[];
  tribes: readonly Categorised[];
  worldCupModeEnabled?: boolean;
}

/**
 * Each alias becomes its own pair, since lookUpInterest compares exactly: 'int-live-events' is
 * found as 'live-events' and gives 'music'.
 */
const INTEREST_CATEGORIES = Object.entries({
  sports: ['sports'],
  music: ['music', 'live-events', 'live_events'],
  nightlife: ['nightlife'],
  food: ['food', 'food-drink', 'food_drink'],
  arts_culture: ['arts-culture', 'arts_culture', 'culture', 'fashion'],
  wellness: ['wellness', 'fitness', 'outdoors'],
  community: ['family', 'tech', 'gaming', 'business', 'travel', 'community'],
}).flatMap(([category, keys]) => keys.map((key) => [key, category] as const));

export const RANKING_CATEGORY_RULES: CategoryRules = {
  byInterest: new Map(INTEREST_CATEGORIES),
  fanWords: ['fan'],
};

function tribeCategories({ label, category }: Categorised, fanWords: readonly string[]): string[] {
  const name = label.toLowerCase();
  const rules: [group: string, words: readonly string[], implied: string[]][] = [
    ['sports', fanWords, ['sports', 'world_cup']],
    ['music', ['reggaeton'], ['music']],
    ['nightlife', ['rooftop'], ['nightlife']],
    ['food', ['brunch'], ['food']],
    ['arts', [], ['arts_culture']],
  ];
  // Rules add up, so a tribe named 'Rooftop Brunch' gives 'nightlife' and 'food'. The 'arts' rule
  // has no words and depends on the category alone.
  return rules.flatMap(([group, words, implied]) =>
    category === group || containsAny(name, words) ? implied : [],
  );
}

export function inferSceneCategories(evidence: CategoryEvidence, rules: CategoryRules): string[] {
  // Favorites pass through as they are and may hold ids outside the table, while interests found
  // under neither id nor category are dropped.
  return unique([
    ...(evidence.favorites ?? []),
    ...evidence.interestClusters
      .map((interest) => lookUpInterest(rules.byInterest, interest))
      .filter(isPresent),
    ...(evidence.worldCupModeEnabled ? ['world_cup'] : []),
    ...evidence.tribes.flatMap((tribe) => tribeCategories(tribe, rules.fanWords)),
  ]);
}

export function resolveSceneCategoryProfiles(input: {
  categories: readonly string[];
  intents: readonly string[];
  venueVibes: readonly string[];
  tribes: readonly Pick<Categorised, 'label'>[];
  interestClusters: readonly Pick<Categorised, 'label' | 'category'>[];
}): SceneCategoryProfiles {
  // Results follow the order of the input, not of the allowed ids. Scenes overlap, so the vibe
  // 'rooftop' is kept for music, food and nightlife alike.
  const keep = (intents: string[], vibes: string[]): Scene => ({
    eventIntents: input.intents.filter((id) => intents.includes(id)),
    venueVibes: input.venueVibes.filter((id) => vibes.includes(id)),
  });
  const namedByTribes = (...words: string[]) =>
    words.filter((word) => input.tribes.some(({ label }) => label.toLowerCase().includes(word)));
  // Compares the raw category without the aliases above, so cuisines come only from interests
  // filed as 'food_drink'. Interests with an empty label are skipped.
  const interestLabels = (wanted: string) =>
    input.interestClusters.flatMap(({ label, category }) => (label && category === wanted ? [label] : []));

  const profiles: SceneCategoryProfiles = {};
  if (input.categories.includes('music')) {
    profiles.music = {
      genres: unique([...namedByTribes('reggaeton'), ...interestLabels('music')]),
      artists: [],
      ...keep(['concerts', 'festivals', 'live_music', 'reggaeton'], ['club', 'rooftop', 'lounge']),
    };
  }
  if (input.categories.includes('food')) {
    profiles.food = {
      cuisines: unique(interestLabels('food_drink')),
      ...keep(
        ['brunch', 'happy_hour', 'date_night', 'food_festivals', 'pop_ups', 'cheap_eats', 'premium_dining'],
        ['restaurant', 'rooftop', 'brewery', 'casual_local'],
      ),
    };
  }
  if (input.categories.includes('wellness')) {
    profiles.wellness = {
      activities: ['yoga', 'running', 'outdoor fitness'],
      ...keep(['yoga', 'running_clubs', 'outdoor_fitness'], ['park', 'studio', 'casual_local']),
    };
  }
  if (input.categories.includes('arts_culture')) {
    profiles.artsCulture = {
      formats: ['gallery', 'comedy', 'theater', 'film', 'street fair'],
      ...keep(
        ['galleries', 'comedy', 'theater', 'street_fairs', 'festivals'],
        ['gallery', 'theater', 'casual_local'],
      ),
    };
  }
  if (input.categories.includes('nightlife')) {
    // Tribe words come before the two fixed scenes: a tribe named 'Rooftop Crew' gives 'rooftop',
    // 'clubs', 'latin nights'.
    profiles.nightlife = {
      scenes: [...namedByTribes('reggaeton', 'rooftop'), 'clubs', 'latin nights'],
      ...keep(
        ['clubs', 'latin_nights', 'reggaeton', 'dancing', 'afterparties', 'nightlife'],
        ['club', 'rooftop', 'lounge', 'premium_vip', 'dive_bar'],
      ),
    };
  }
  return profiles;
}
