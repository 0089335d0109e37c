import { isKeyOf } from '@/core/values/read';

import { ANYTHING } from '../questions/questionWords';
import type { Meaning } from '../questions/readQuestion';
import { DISHES, GENRES, MUSIC, PLACE_KINDS, QUALITIES, SPORTS, TOPICS } from '../questions/subjectWords';
import type { SceneSearchIntentKind } from './parsedQuery';

const NIGHTLIFE: readonly Meaning[] = ['party', 'bar', 'club'];

export function resolveIntent(
  meanings: readonly Meaning[],
  text: string,
  hasTeam: boolean,
  isForPlaces: boolean,
): SceneSearchIntentKind {
  const has = (...wanted: Meaning[]) => wanted.some((meaning) => meanings.includes(meaning));
  const hasOneOf = (rows: object) => meanings.some((meaning) => isKeyOf(rows, meaning));
  const isSports = hasOneOf(SPORTS);
  const isSupporting = has('watching', 'supporters') || isSports || /\bvs\b/.test(text);

  const rules: [SceneSearchIntentKind, boolean][] = [
    ['venue_search', isForPlaces],
    ['event_search', has('volunteering')],
    ['nightlife', has('going_out') && has(...NIGHTLIFE)],
    ['venue_search', has('sports_bar')],
    ['team_supporter_scene', hasTeam && isSupporting],
    ['watch_party', has('watching')],
    ['sports', isSports],
    ['music', hasOneOf(GENRES) || hasOneOf(MUSIC)],
    ['venue_search', meanings.some((meaning) => isKeyOf(PLACE_KINDS, meaning) && !has('bar', 'club'))],
    ['event_search', hasOneOf(TOPICS) || hasOneOf(DISHES)],
    ['venue_search', has('bar', 'club') && /\b(?:in|at|around)\b/.test(text)],
    ['event_search', has('going_out')],
    ['nightlife', has(...NIGHTLIFE)],
    ['event_search', hasOneOf(QUALITIES) || hasOneOf(ANYTHING)],
    ['city_search', /\b(?:city|cities|metro|area)\b/.test(text)],
  ];
  return rules.find(([, holds]) => holds)?.[0] ?? 'general';
}

const when = (condition: boolean, ...categories: string[]) => (condition ? categories : []);

export function buildCategories(intent: SceneSearchIntentKind, meanings: readonly Meaning[]): string[] {
  const has = (meaning: Meaning) => meanings.includes(meaning);
  const isSports = meanings.some((meaning) => isKeyOf(SPORTS, meaning));
  const watchCategories = [
    'watch_party',
    'public_viewing',
    ...when(has('soccer') || has('football'), 'soccer'),
    ...when(isSports, 'sports', 'sports_bar'),
  ];
  switch (intent) {
    case 'event_search':
      return when(has('volunteering'), 'volunteering');
    case 'sports':
      return ['sports'];
    case 'nightlife': {
      const named = NIGHTLIFE.filter(has);
      return named.length > 0 ? [...named] : ['party', 'nightlife', 'bar', 'club'];
    }
    case 'watch_party':
      return watchCategories;
    case 'team_supporter_scene':
      return [...watchCategories, 'fan_meetup'];
    case 'music':
      return ['music', 'live_music'];
    case 'venue_search':
      return [
        'venue',
        ...when(has('bar') || has('sports_bar'), 'bar'),
        ...when(has('rooftop'), 'rooftop'),
        ...when(has('sports_bar'), 'sports_bar'),
      ];
    default:
      return [];
  }
}
