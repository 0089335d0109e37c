import { expandAreaAliases } from './areaAliases';
import { isSceneSearchActive, type SceneSearchParsedQuery } from './parsedQuery';
import { parseSceneSearchQuery } from './parseSceneQuery';

/** The backend counts how many members recently made a search of each kind. */
export type SceneSearchIntentFamily =
  | 'nightlife_tonight'
  | 'watch_party'
  | 'team_watch_scene'
  | 'music_scene'
  | 'venue_discovery'
  | 'city_discovery'
  | 'happening_now'
  | 'weekend_events'
  | 'recommendation'
  | 'direct_search';

export type SceneSearchIntent = {
  rawQuery: string;
  parsed: SceneSearchParsedQuery;
  family: SceneSearchIntentFamily;
  active: boolean;
};

const ASKS_FOR_ADVICE = /\b(?:where should i go|where to go|what is good|whats good|popping|lit)\b/;

export function resolveSceneSearchIntentFamily(parsed: SceneSearchParsedQuery): SceneSearchIntentFamily {
  const { intent, timeFilter } = parsed;
  const isNightOut = timeFilter === 'tonight' && !parsed.excludeNightlife;
  if (timeFilter === 'now') return 'happening_now';
  if (timeFilter === 'this_weekend') return 'weekend_events';

  const isOwnScene = intent === 'music' || intent === 'watch_party' || intent === 'team_supporter_scene';
  if (parsed.recommendationLanguage) {
    if (isNightOut && !isOwnScene) return 'nightlife_tonight';
    return intent === 'music' ? 'music_scene' : 'recommendation';
  }

  switch (intent) {
    case 'team_supporter_scene':
      return 'team_watch_scene';
    case 'watch_party':
      return 'watch_party';
    case 'music':
      return 'music_scene';
    case 'venue_search':
      return 'venue_discovery';
    case 'city_search':
      return 'city_discovery';
    case 'event_search':
      return 'direct_search';
    default:
      if (intent === 'nightlife' && isNightOut) return 'nightlife_tonight';
      if (!ASKS_FOR_ADVICE.test(parsed.normalizedQuery)) return 'direct_search';
      return isNightOut ? 'nightlife_tonight' : 'recommendation';
  }
}

export function parseSceneSearchIntent(query: string): SceneSearchIntent {
  const parsed = parseSceneSearchQuery(expandAreaAliases(query));
  return {
    rawQuery: query.trim(),
    parsed,
    family: resolveSceneSearchIntentFamily(parsed),
    active: isSceneSearchActive(parsed),
  };
}

export function isSceneSearchPolicyBlocked(parsed: SceneSearchParsedQuery): boolean {
  return parsed.policyBlocked !== undefined;
}
