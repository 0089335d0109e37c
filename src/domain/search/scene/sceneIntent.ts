import { containsAny, containsAnyWholePhrase } from '@/core/text/words';
import { unique } from '@/core/values/lists';

import { parsePlaceTypeSearchIntent } from '../intents/placeTypeIntent';
import type { SceneSearchIntentKind } from './parsedQuery';
import {
  BAR_SPORTS,
  EVENT_TERMS,
  MUSIC_TERMS,
  NIGHTLIFE_CATEGORIES,
  NIGHTLIFE_TERMS,
  OUTING_PHRASES,
  SPORTS_BAR,
  SPORTS_TERMS,
  SUPPORTERS,
  VENUE_TERMS,
  VOLUNTEERING,
  WATCH_PARTY_PHRASES,
  WATCHING,
} from './sceneWords';

/** The first rule that holds decides. */
export function resolveIntent(text: string, hasTeam: boolean, hasGenre: boolean): SceneSearchIntentKind {
  const has = (terms: readonly string[]) => containsAnyWholePhrase(text, terms);
  const isOuting = containsAny(text, OUTING_PHRASES);
  const isWatching = has(WATCH_PARTY_PHRASES) || WATCHING.test(text);
  const isSupporting = isWatching || SUPPORTERS.test(text) || has(['vs']) || containsAny(text, SPORTS_TERMS);

  const rules: [SceneSearchIntentKind, boolean][] = [
    ['venue_search', parsePlaceTypeSearchIntent(text) !== null],
    ['event_search', VOLUNTEERING.test(text)],
    ['nightlife', isOuting && has(NIGHTLIFE_TERMS)],
    ['venue_search', SPORTS_BAR.test(text)],
    ['team_supporter_scene', hasTeam && isSupporting],
    ['watch_party', isWatching],
    ['sports', has(SPORTS_TERMS)],
    ['music', hasGenre || has(MUSIC_TERMS)],
    ['venue_search', has(VENUE_TERMS)],
    ['event_search', containsAny(text, EVENT_TERMS) || has(['fest', 'festival'])],
    ['venue_search', has(BAR_SPORTS) && has(['bar', 'bars', 'pub', 'pubs'])],
    [
      'venue_search',
      has(['venue', 'venues', 'rooftop']) ||
        (has(['bar', 'bars', 'club', 'clubs']) && has(['in', 'at', 'around'])),
    ],
    ['event_search', isOuting],
    ['nightlife', has(NIGHTLIFE_TERMS)],
    ['event_search', has(['event', 'events', 'evento', 'eventos', 'show', 'plane', 'planes'])],
    ['city_search', has(['city', 'cities', 'metro', 'area'])],
  ];
  return rules.find(([, holds]) => holds)?.[0] ?? 'general';
}

const when = (condition: boolean, ...categories: string[]) => (condition ? categories : []);

function watchCategories(text: string): string[] {
  return unique([
    'watch_party',
    'public_viewing',
    ...when(containsAny(text, ['soccer', 'football']), 'soccer'),
    ...when(containsAny(text, SPORTS_TERMS), 'sports', 'sports_bar', 'soccer'),
    ...when(containsAnyWholePhrase(text, BAR_SPORTS), 'sports_bar', 'bar'),
  ]);
}

const CATEGORIES_BY_INTENT: Partial<Record<SceneSearchIntentKind, (text: string) => string[]>> = {
  event_search: (text) => when(VOLUNTEERING.test(text), 'volunteering'),
  sports: () => ['sports'],
  nightlife: (text) => {
    const named = NIGHTLIFE_CATEGORIES.flatMap(([category, pattern]) => when(pattern.test(text), category));
    return named.length > 0 ? named : ['party', 'nightlife', 'bar', 'club'];
  },
  watch_party: watchCategories,
  team_supporter_scene: (text) => [...watchCategories(text), 'fan_meetup'],
  music: () => ['music', 'live_music'],
  venue_search: (text) => [
    'venue',
    ...when(/\bbars?\b/.test(text), 'bar'),
    ...when(/\brooftops?\b/.test(text), 'rooftop'),
    ...when(containsAnyWholePhrase(text, BAR_SPORTS) || SPORTS_BAR.test(text), 'sports_bar'),
  ],
};

export function buildCategories(intent: SceneSearchIntentKind, text: string): string[] {
  return CATEGORIES_BY_INTENT[intent]?.(text) ?? [];
}
