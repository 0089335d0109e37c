import { containsAny, containsWholePhrase } from '@/core/text/words';
import { unique } from '@/core/values/lists';
import { resolveBackendCityKeyFromName } from '@/domain/geography/backendCityKeys';
import {
  type MarketArea,
  removeMarketAreaNames,
  resolveMarketArea,
} from '@/domain/geography/markets/marketAreas';
import { resolveWorldCupTeam, worldCupTeamMetadata2026 } from '@/domain/sports/worldCup/teams';

import { anyPhrase, normalizeSearchText } from '../searchText';
import type { SceneSearchLocationMode, SceneSearchParsedQuery } from './parsedQuery';
import { detectSceneSearchPolicyBlock } from './peoplePolicy';
import { buildCategories, resolveIntent } from './sceneIntent';
import * as words from './sceneWords';

const TEAM_NAMES = [
  ...Object.entries(words.TEAM_ALIASES),
  ...worldCupTeamMetadata2026.map(({ label, code }) => [normalizeSearchText(label), code] as const),
];
const KNOWN_TERMS = anyPhrase([
  ...words.NIGHTLIFE_TERMS,
  ...words.WATCH_PARTY_PHRASES,
  ...words.SPORTS_TERMS,
  ...Object.keys(words.GENRES_BY_WORD),
  ...words.MUSIC_TERMS,
  ...TEAM_NAMES.map(([name]) => name),
  'fans',
  'fan',
  'people',
]);
const EXPLICIT_CITY = /(?:^|\s)(in|near|around|at|en|em|à|dans)\s+(.+)/i;
const AFTER_CITY =
  /\s+(?:tonight|today|tomorrow|(?:this )?weekend|(?:near|around) me|watch part(?:y|ies)|d[oó]nde ver|ver el partido|voir le match|o[uù] regarder).*/i;
const QUESTION = /\b(?:where|what|happening|going|donde|que|planes?)\b/;

export function resolveTeamLabelFromCode(code: string): string | undefined {
  return resolveWorldCupTeam(code)?.label;
}

/** A country's name alone is not a team: the query must be about supporting or watching one. */
function extractTeams(text: string): string[] {
  const isPairing = containsWholePhrase(text, 'vs');
  if (
    !isPairing &&
    !words.SUPPORTERS.test(text) &&
    !words.WATCHING.test(text) &&
    !containsAny(text, words.WATCH_PARTY_PHRASES)
  )
    return [];
  const named = TEAM_NAMES.filter(([name]) => containsWholePhrase(text, name));
  if (isPairing) named.sort(([a], [b]) => text.indexOf(a) - text.indexOf(b));
  return unique(named.map(([, code]) => code));
}

function extractGenres(text: string): string[] {
  return unique(
    Object.entries(words.GENRES_BY_WORD).flatMap(([word, genre]) =>
      containsWholePhrase(text, word) ? [genre] : [],
    ),
  );
}

function extractVibes(text: string, rawQuery: string): string[] {
  const vibes = [
    ...words.VIBE_KEYS.filter((key) => text.includes(key.replaceAll('_', ' '))),
    ...words.VIBE_PATTERNS.filter(([, pattern]) => pattern.test(text)).map(([key]) => key),
  ];
  // The search form has lost the plus sign.
  if (rawQuery.includes('30+')) vibes.push('grown_crowd');
  if (/verified|trusted|proof|pulse active|live now/.test(text))
    vibes.push(text.includes('live') ? 'live_now' : 'verified');
  if (text.includes('live music')) vibes.push('live_music');
  return unique(vibes);
}

function extractExplicitCity(rawQuery: string): { explicitCityKey?: string; explicitCityName?: string } {
  const phrase = EXPLICIT_CITY.exec(rawQuery)?.[2]?.replace(/\s+/g, ' ') ?? '';
  for (const name of [phrase.trim(), phrase.replace(AFTER_CITY, '').trim()]) {
    const key = resolveBackendCityKeyFromName(name);
    if (key) return { explicitCityKey: key, explicitCityName: name };
  }
  return {};
}

function describeArea({
  areaKey,
  cityKey,
  metroKey,
  countryCode,
  fullDisplayName,
}: MarketArea): Partial<SceneSearchParsedQuery> {
  const level =
    areaKey === cityKey
      ? ({ areaLevel: 'city' } as const)
      : ({ areaLevel: 'neighborhood', neighborhoodKey: areaKey } as const);
  return {
    explicitCityKey: cityKey,
    explicitCityName: fullDisplayName,
    areaKey,
    cityKey,
    metroKey,
    countryCode,
    ...level,
    fallbackStrategy: 'exact_area',
  };
}

function removePlace(text: string, area: MarketArea | null, cityName: string | undefined): string {
  if (area) return removeMarketAreaNames(text, area);
  const name = normalizeSearchText(cityName);
  return name
    ? text.replace(new RegExp(`(?:\\b(?:in|near|around|at|en|em|a|dans) )?\\b${name}\\b`), ' ')
    : text;
}

function resolveLocationMode(text: string, namesCity: boolean): SceneSearchLocationMode {
  if (words.NEAR_ME.test(text) || words.WALKABLE.test(text)) return 'near_me';
  if (namesCity) return 'explicit_city';
  return /\b(?:everywhere|anywhere|global|worldwide)\b/.test(text) ? 'global' : 'active_city';
}

/** What is left to look for: no place, no time, and no words that ask for anything at all. */
function stripKnownTokens(text: string): string {
  const patterns = [
    words.ANYTHING,
    words.RECOMMENDATION,
    ...words.TIME_FILTERS.map(([pattern]) => pattern),
    words.FRIDAY,
    words.THIS_WEEK,
    words.NEXT_WEEK,
    words.NEAR_ME,
    words.WALKABLE,
    KNOWN_TERMS,
    words.WATCHING,
    words.VOLUNTEERING,
    words.PLAN_WORDS,
    words.EVENT_WORDS,
    words.QUESTION_WORDS,
  ];
  return normalizeSearchText(patterns.reduce((rest, pattern) => rest.split(pattern).join(' '), text));
}

function confidenceOf(parsed: SceneSearchParsedQuery): number {
  const evidence: [holds: boolean | undefined, worth: number][] = [
    [words.WATCHING.test(parsed.normalizedQuery), 0.15],
    [parsed.teamKeys.length > 0, 0.25],
    [parsed.genres.length > 0, 0.2],
    [parsed.intent !== 'general', 0.2],
    [parsed.locationMode === 'near_me' || parsed.locationMode === 'explicit_city', 0.1],
    [parsed.areaKey !== undefined, 0.2],
    [parsed.vibes.length > 0, 0.1],
    [QUESTION.test(parsed.normalizedQuery), 0.1],
    [parsed.recommendationLanguage, 0.15],
  ];
  return Math.min(
    1,
    evidence.reduce(
      (sum, [holds, worth]) => (holds ? sum + worth : sum),
      parsed.timeFilter === 'none' ? 0.25 : 0.45,
    ),
  );
}

export function parseSceneSearchQuery(query: string): SceneSearchParsedQuery {
  const rawQuery = query.trim();
  const text = normalizeSearchText(rawQuery);
  if (!text) {
    return {
      normalizedQuery: '',
      intent: 'general',
      timeFilter: 'none',
      teamKeys: [],
      genres: [],
      vibes: [],
      categories: [],
      locationMode: 'active_city',
      confidence: 0,
      residualText: '',
    };
  }

  const positive = normalizeSearchText(text.replace(words.NO_NIGHTLIFE, ' '));
  const excludesNightlife = positive !== text;
  const policyBlocked = detectSceneSearchPolicyBlock(rawQuery, text);
  const timeFilter = words.TIME_FILTERS.find(([pattern]) => pattern.test(text))?.[1] ?? 'none';
  const genres = extractGenres(positive);
  const vibes = extractVibes(positive, rawQuery);
  const area = resolveMarketArea(rawQuery, { searchQuery: true });
  const place = area ? describeArea(area) : extractExplicitCity(rawQuery);
  // Mexico City is no sign of Mexico's team.
  const withoutPlaces = removePlace(text, area, place.explicitCityName).replace(words.NAMESAKES, ' ');
  const teamKeys = policyBlocked ? [] : extractTeams(withoutPlaces);
  const locationMode = resolveLocationMode(text, place.explicitCityKey !== undefined);

  let intent = resolveIntent(positive, teamKeys.length > 0, genres.length > 0);
  if (policyBlocked) intent = 'general';
  else if (excludesNightlife && intent === 'general') intent = 'event_search';

  const parsed: SceneSearchParsedQuery = {
    normalizedQuery: text,
    intent,
    timeFilter,
    teamKeys,
    genres,
    vibes,
    categories: buildCategories(intent, positive),
    locationMode,
    confidence: 0,
    residualText: stripKnownTokens(removePlace(positive, area, place.explicitCityName)),
    vibeIntent: vibes,
    trustIntent: vibes.filter((vibe) => vibe === 'verified' || vibe === 'live_now'),
    recommendationLanguage: words.RECOMMENDATION.test(text),
    ...(locationMode === 'near_me' && { fallbackStrategy: 'nearby_areas' }),
    ...place,
    ...(excludesNightlife && { excludeNightlife: true, positiveQuery: positive }),
    ...(words.FRIDAY.test(text) && { weekday: 5 }),
    ...(policyBlocked && { policyBlocked }),
  };
  return { ...parsed, confidence: confidenceOf(parsed) };
}
