/*
 * Holds the catalogs of scene categories, intents and venue vibes, and translates a label from
 * them for display. Profiles can carry labels as plain English text, so localizeSceneLabel works
 * backwards: it finds the entry with that label, builds a translation key from the entry's group
 * and id, and translates the key. Labels that this doesn't settle go on to the preset interests,
 * then to the sport names, and at last to translateKnownCopy. An entry's label is therefore a
 * lookup key as well as a text, and must stay in step with labels that are already stored.
 */
import { hasTranslation } from '@i18n/i18n';
import { translateKnownCopy } from '@i18n/knownCopy';
import type { Translate } from '@i18n/translationKey';

import { localizeInterestLabel, PRESET_ONBOARDING_INTERESTS } from '@/domain/onboarding/interestCatalog';
import { localizeSportName } from '@/domain/sports/preferences/sportInterests';

/** Labels are the English defaults of "sceneCatalog.<categories|intents|vibes>.<id>". */
export type SceneCatalogEntry = {
  /**
   * Unique only within its catalog: "nightlife" is both a category and an intent. Other code
   * depends on the exact text, since the translation key contains it and resolveHabit looks for
   * the intents "rooftops" and "watch_parties".
   */
  id: string;
  /**
   * Compared exactly, including capitals, when a label is translated. Changing one here means that
   * labels stored with the old text no longer find their entry.
   */
  label: string;
  /**
   * Written in lower case throughout the catalogs, and may be phrases of several words, such as
   * "watch party". Keep new ones in the same form.
   */
  keywords: readonly string[];
  /** Only for intents: a member who likes one of these scene categories gets the intent, too. */
  categories?: readonly string[];
  /**
   * Left out, not empty, when no event category fits, as for "rooftops" and "brunch", so a reader
   * has to handle undefined.
   */
  eventCategories?: readonly string[];
  /**
   * Optional in the same way: "festivals" and "run_clubs" have none. One type may belong to
   * several entries, as "fan_zone" does for the World Cup category and the fan zones intent.
   */
  venueTypes?: readonly string[];
};

// prettier-ignore
export const SCENE_CATEGORY_CATALOG: readonly SceneCatalogEntry[] = [
  { id: 'sports', label: 'Sports', keywords: ['sports', 'soccer', 'watch party', 'matchday', 'game day', 'fan zone'], eventCategories: ['sports', 'watch_party', 'fan_zone'], venueTypes: ['sports_bar', 'stadium', 'arena'] },
  { id: 'world_cup', label: 'World Cup', keywords: ['world cup', 'mundial', 'fan fest', 'national team'], eventCategories: ['world_cup'], venueTypes: ['fan_zone'] },
  { id: 'music', label: 'Music', keywords: ['music', 'concert', 'dj', 'band', 'jazz', 'live set'], eventCategories: ['music', 'concert'], venueTypes: ['music_venue'] },
  { id: 'nightlife', label: 'Nightlife', keywords: ['nightlife', 'club', 'after party', 'late night', 'dance floor'], eventCategories: ['nightlife'], venueTypes: ['nightlife', 'club', 'lounge'] },
  { id: 'food', label: 'Food & Drink', keywords: ['food', 'brunch', 'tasting', 'dinner', 'chef', 'taco'], eventCategories: ['food', 'food_drink'], venueTypes: ['restaurant', 'cafe', 'brewery'] },
  { id: 'arts_culture', label: 'Arts & Culture', keywords: ['art', 'gallery', 'museum', 'theater', 'film', 'comedy'], eventCategories: ['art', 'arts_culture'], venueTypes: ['gallery', 'museum', 'theater'] },
  { id: 'wellness', label: 'Wellness', keywords: ['wellness', 'yoga', 'fitness', 'run club', 'meditation', 'hike'], eventCategories: ['wellness', 'fitness'], venueTypes: ['studio', 'park'] },
  { id: 'community', label: 'Community', keywords: ['community', 'meetup', 'market', 'volunteer', 'block party'], eventCategories: ['community'], venueTypes: ['community_center'] },
];

// prettier-ignore
export const SCENE_INTENT_CATALOG: readonly SceneCatalogEntry[] = [
  { id: 'watch_parties', label: 'Watch parties', keywords: ['watch party', 'viewing party', 'big screen'], categories: ['sports', 'world_cup'], eventCategories: ['watch_party'], venueTypes: ['sports_bar'] },
  { id: 'fan_zones', label: 'Fan zones', keywords: ['fan zone', 'fan fest', 'public viewing'], categories: ['world_cup'], eventCategories: ['fan_zone'], venueTypes: ['fan_zone'] },
  { id: 'live_music', label: 'Live music', keywords: ['live music', 'concert', 'live band', 'acoustic', 'jazz'], categories: ['music'], eventCategories: ['music', 'concert', 'live_music'], venueTypes: ['music_venue'] },
  { id: 'festivals', label: 'Festivals', keywords: ['festival', 'lineup', 'main stage'], categories: ['music'], eventCategories: ['festival'] },
  { id: 'reggaeton', label: 'Reggaeton', keywords: ['reggaeton', 'perreo', 'dembow', 'latin night'] },
  { id: 'nightlife', label: 'Nights out', keywords: ['nightlife', 'club night', 'dj set', 'after party'], categories: ['nightlife'], eventCategories: ['nightlife'], venueTypes: ['nightlife', 'club'] },
  { id: 'rooftops', label: 'Rooftops', keywords: ['rooftop', 'skyline', 'terrace'], categories: ['nightlife'], venueTypes: ['rooftop'] },
  { id: 'brunch', label: 'Brunch', keywords: ['brunch', 'mimosa', 'bottomless'], categories: ['food'] },
  { id: 'tastings', label: 'Tastings', keywords: ['tasting', 'pairing', 'supper club', 'food truck'], categories: ['food'], eventCategories: ['food', 'food_drink'], venueTypes: ['brewery', 'winery'] },
  { id: 'galleries', label: 'Galleries', keywords: ['gallery', 'exhibition', 'art walk', 'museum'], categories: ['arts_culture'], eventCategories: ['art', 'arts_culture'], venueTypes: ['gallery', 'museum'] },
  { id: 'comedy', label: 'Comedy', keywords: ['comedy', 'stand up', 'improv', 'open mic'], eventCategories: ['comedy'] },
  { id: 'yoga', label: 'Yoga', keywords: ['yoga', 'pilates', 'meditation', 'sound bath'], categories: ['wellness'] },
  { id: 'run_clubs', label: 'Run clubs', keywords: ['run club', '5k', 'group run'], categories: ['wellness'], eventCategories: ['fitness'] },
  { id: 'markets', label: 'Markets', keywords: ['market', 'flea', 'bazaar', 'makers'], categories: ['community'], eventCategories: ['market'] },
  { id: 'meetups', label: 'Meetups', keywords: ['meetup', 'mixer', 'networking', 'language exchange'], categories: ['community'], eventCategories: ['meetup', 'social'] },
];

// prettier-ignore
export const SCENE_VENUE_VIBE_CATALOG: readonly SceneCatalogEntry[] = [
  { id: 'sports_bar', label: 'Sports bars', keywords: ['sports bar', 'pub', 'tavern'], eventCategories: ['watch_party'], venueTypes: ['sports_bar', 'bar_pub', 'pub'] },
  { id: 'stadium', label: 'Stadiums', keywords: ['stadium', 'arena', 'ballpark'], venueTypes: ['stadium', 'arena', 'sports_venue'] },
  { id: 'club', label: 'Clubs', keywords: ['nightclub', 'club night', 'dance floor'], eventCategories: ['nightlife'], venueTypes: ['club', 'nightclub', 'nightlife'] },
  { id: 'rooftop', label: 'Rooftops', keywords: ['rooftop', 'sky bar', 'terrace'], venueTypes: ['rooftop'] },
  { id: 'lounge', label: 'Lounges', keywords: ['lounge', 'speakeasy', 'cocktail bar'], venueTypes: ['lounge'] },
  { id: 'restaurant', label: 'Restaurants', keywords: ['restaurant', 'bistro', 'taqueria', 'cafe'], eventCategories: ['food', 'food_drink'], venueTypes: ['restaurant', 'cafe'] },
  { id: 'brewery', label: 'Breweries', keywords: ['brewery', 'taproom', 'beer garden'], venueTypes: ['brewery'] },
  { id: 'gallery', label: 'Galleries', keywords: ['gallery', 'museum', 'art space'], eventCategories: ['art', 'arts_culture'], venueTypes: ['gallery', 'museum'] },
  { id: 'park', label: 'Parks', keywords: ['park', 'garden', 'open air', 'lawn'], eventCategories: ['outdoors'], venueTypes: ['park', 'outdoor'] },
  { id: 'beach', label: 'Beaches', keywords: ['beach', 'waterfront', 'pier', 'boardwalk'], venueTypes: ['beach'] },
];

/**
 * The property names are part of the translation keys, as in "sceneCatalog.vibes.beach", so
 * renaming one breaks the lookup of its whole group. Their order matters too, because it decides
 * which catalog wins when two share a label.
 */
const CATALOGS = {
  categories: SCENE_CATEGORY_CATALOG,
  intents: SCENE_INTENT_CATALOG,
  vibes: SCENE_VENUE_VIBE_CATALOG,
};

/**
 * Expects the English label and not an id. A member's own words can be passed as well; they simply
 * go through each lookup in turn.
 */
export function localizeSceneLabel(label: string, translate: Translate): string {
  // Collects the keys of all matching entries and takes the first. "Rooftops" matches the intent
  // "rooftops" and the vibe "rooftop", which gives "sceneCatalog.intents.rooftops" and then
  // "sceneCatalog.vibes.rooftop"; the intent is used because its group comes first. "Galleries" is
  // settled in the same way.
  const [key = ''] = Object.entries(CATALOGS).flatMap(([group, catalog]) =>
    catalog.filter((entry) => entry.label === label).map(({ id }) => `sceneCatalog.${group}.${id}`),
  );
  // Checked before translating, so that an entry whose key has no translation yet still gets its
  // chance in the lookups below.
  if (hasTranslation(key)) return translate(key);
  // Comes after the catalogs, so a label that exists in both is translated as a scene and not as
  // an interest.
  const interest = PRESET_ONBOARDING_INTERESTS.find((preset) => preset.label === label);
  if (interest) return localizeInterestLabel(interest, translate);
  // translateKnownCopy is the last resort, reached only if localizeSportName returns null or
  // undefined for the label.
  return localizeSportName(label, translate) ?? translateKnownCopy(label, translate);
}
