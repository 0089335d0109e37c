import { containsAny, containsWholePhrase } from '@/core/text/words';
import { readStringList } from '@/core/values/read';
import {
  getCanonicalEventCategory,
  getSearchableEventCategory,
} from '@/domain/events/categories/eventCategories';
import { getSearchableEventSubtype } from '@/domain/events/categories/eventSubtypes';
import { isWatchPartyEvent } from '@/domain/events/categories/fanEventPredicates';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { derivedOnce } from '@/domain/ranking/derivedOnce';
import { detectTeamsInEvent } from '@/domain/sports/worldCup/teamDetection';

import { type PlaceSearchRow, searchableTags } from '../eventSearch';
import {
  getCulinarySearchIntent,
  matchesCuisineVenueSearchIntent,
  matchesCulinaryEvent,
  parseCulinarySearchQuery,
} from '../intents/culinaryIntent';
import { matchesPlaceTypeSearchIntent, parsePlaceTypeSearchIntent } from '../intents/placeTypeIntent';
import { joinSearchText, matchesFuzzyText, normalizeSearchText } from '../searchText';
import type { SceneSearchIntentKind, SceneSearchParsedQuery } from './parsedQuery';
import { VOLUNTEERING } from './sceneWords';

export type SceneSearchPlace = Omit<PlaceSearchRow, 'id'>;

const PAYLOAD_TAG_LISTS = [
  'vibe_tags',
  'vibeTags',
  'audience_tags',
  'audienceTags',
  'feature_tags',
  'featureTags',
];

const SPORT = /\b(?:soccer|football|basketball|baseball|hockey|tennis)\b/;
const LEAGUE = /\b(?:nfl|nba|mlb|nhl)\b/;
const PARTY = /\b(?:party|parties|fiestas?|rave|afterparty|perreo)\b/;
const CLUB_NIGHT = /\b(?:discoteca|nightclub|club night|dj set)\b/;
const VERSUS = /\b(?:vs?|versus)\b/;
const DECIDER = /\b(?:opening night|final|playoffs?|championship)\b/;
const PERFORMANCE = /\b(?:musica?|concerts?|conciertos?|live band|dj set|performance|recital)\b/;
const WATCH_TOPIC = /\b(?:watch party|public viewing|fan zone|soccer|football|sports|supporter)\b/;
const FOOD_PLACE =
  /\b(?:restaurants?|cafes?|coffee shop|bakery|quick service|food market|food hall|taqueria|bistro|seafood)\b/;
const NIGHTLIFE_PLACE =
  /^(?:nightlife|(?:night ?|dance |jazz )?club|(?:(?:cocktail|sports|dive|listening|wine|karaoke|rooftop) )?bar|(?:bar )?pub|lounge|speakeasy|beer garden|brewery|cantina|mezcaleria|pulqueria|dance hall)$/;

const TOPICS: Partial<Record<SceneSearchIntentKind, RegExp>> = {
  nightlife: /\b(?:party|nightlife|club|bar|rooftop|dj|dance)\b/,
  sports: /\b(?:sports?|deportes|soccer|football|basketball|baseball|hockey|stadium|arena)\b/,
  watch_party: WATCH_TOPIC,
  team_supporter_scene: WATCH_TOPIC,
  music: /\b(?:music|concert|live|dj|reggaeton|latin|band|punk)\b/,
};
const GENRE_PATTERNS: Readonly<Record<string, RegExp>> = {
  reggaeton: /\b(?:reggaeton|perreo|urbano)\b/,
  latin: /\b(?:latin[oa]?|salsa|bachata|cumbia|dembow|merengue|reggaeton)\b/,
  hip_hop: /\b(?:hip ?hop|rap)\b/,
  punk: /\b(?:punk|hardcore|ska)\b/,
  edm: /\b(?:edm|electronic|techno|house)\b/,
};
/** Looked for in titles and tags only: in a description, salsa is as likely to be a dip. */
const DANCE_GENRES = new Set(['salsa', 'bachata', 'cumbia', 'dembow', 'merengue']);

const spaced = (key: string) => key.replaceAll('_', ' ');
const hasAny = (text: string, ...patterns: RegExp[]) => patterns.some((pattern) => pattern.test(text));
const matchesResidual = (text: string, { residualText }: SceneSearchParsedQuery) =>
  matchesFuzzyText(text, residualText);

/** All that an event says of itself, in search form. */
export const eventHaystack = derivedOnce((event: DiscoveryEvent): string => {
  const { title, description, venue } = event;
  return joinSearchText(
    title,
    description,
    getSearchableEventCategory(event),
    getSearchableEventSubtype(event),
    venue.name,
    venue.type,
    venue.location.city,
    ...searchableTags(event),
  );
});

export const placeHaystack = derivedOnce((place: SceneSearchPlace): string =>
  joinSearchText(place.name, place.cityName, place.venueType, place.placeCategory, ...(place.tags ?? [])),
);

function hasTeamTag(tags: readonly string[], code: string): boolean {
  const wanted = normalizeSearchText(`team ${code}`);
  return tags.some((tag) => normalizeSearchText(tag) === wanted);
}

export function eventHasExplicitTeamTag({ tags, sourcePayload }: DiscoveryEvent, code: string): boolean {
  return hasTeamTag(
    [...tags, ...PAYLOAD_TAG_LISTS.flatMap((list) => readStringList(sourcePayload?.[list]))],
    code,
  );
}

export function placeHasExplicitTeamTag({ tags }: SceneSearchPlace, code: string): boolean {
  return hasTeamTag(tags ?? [], code);
}

export function eventHasSportingIdentity(event: DiscoveryEvent): boolean {
  if (getCanonicalEventCategory(event) === 'fitness') return false;
  if (event.category === 'sports' || event.category === 'watch_party') return true;

  const title = normalizeSearchText(event.title);
  const isParty = event.category === 'nightlife' && PARTY.test(title);
  if (
    !isParty &&
    hasAny(joinSearchText(...searchableTags(event)), SPORT, LEAGUE, /\b(?:sports?|matchday|watch party)\b/)
  )
    return true;
  return hasAny(title, SPORT, LEAGUE, /\b(?:game|match)\b/) || (VERSUS.test(title) && DECIDER.test(title));
}

export function eventMatchesMusicIntent(event: DiscoveryEvent, { genres }: SceneSearchParsedQuery): boolean {
  if (eventHasSportingIdentity(event)) return false;
  const { title, description, category, tags, featureTags = [], sceneTags = [], vibeTags = [] } = event;
  const wide = joinSearchText(title, description, ...searchableTags(event));
  const hasGenre = (genre: string) => {
    const text = DANCE_GENRES.has(genre)
      ? joinSearchText(title, ...tags, ...featureTags, ...sceneTags, ...vibeTags)
      : wide;
    return GENRE_PATTERNS[genre]?.test(text) ?? containsWholePhrase(text, spaced(genre));
  };
  if (genres.length > 0 && !genres.some(hasGenre)) return false;
  return category === 'music' || (category === 'nightlife' && genres.length > 0) || PERFORMANCE.test(wide);
}

function matchesTopic(text: string, parsed: SceneSearchParsedQuery): boolean {
  if (parsed.categories.includes('volunteering')) return VOLUNTEERING.test(text);
  if (containsAny(text, [...parsed.genres, ...parsed.vibes, ...parsed.categories].map(spaced))) return true;
  return TOPICS[parsed.intent]?.test(text) ?? matchesResidual(text, parsed);
}

function isSportsEvent(event: DiscoveryEvent): boolean {
  if (getCanonicalEventCategory(event) === 'fitness') return false;
  return (
    event.category === 'sports' ||
    hasAny(joinSearchText(...searchableTags(event)), SPORT, LEAGUE, /\b(?:sports?|deportes|sporting)\b/) ||
    hasAny(
      normalizeSearchText(event.title),
      SPORT,
      /\b(?:tournament|championship|match|game|sporting event)\b/,
    )
  );
}

function isNightOut(event: DiscoveryEvent): boolean {
  if (eventHasSportingIdentity(event)) return false;
  return (
    event.category === 'nightlife' ||
    hasAny(joinSearchText(event.title, ...searchableTags(event)), PARTY, CLUB_NIGHT)
  );
}

export function eventMatchesSceneSearchIntent(
  event: DiscoveryEvent,
  parsed: SceneSearchParsedQuery,
): boolean {
  const { intent, teamKeys } = parsed;
  const query = parsed.positiveQuery ?? parsed.normalizedQuery;
  if (parsed.excludeNightlife && (getCanonicalEventCategory(event) ?? event.category) === 'nightlife')
    return false;
  if (intent === 'venue_search' && parsePlaceTypeSearchIntent(query)) return false;

  const culinary = parseCulinarySearchQuery(query);
  if (culinary) return matchesCulinaryEvent(event, culinary);
  if (
    teamKeys.length > 0 &&
    !teamKeys.some((code) => detectTeamsInEvent(event).includes(code) || eventHasExplicitTeamTag(event, code))
  )
    return false;

  const text = eventHaystack(event);
  if (intent === 'watch_party' || intent === 'team_supporter_scene')
    return isWatchPartyEvent(event) || matchesTopic(text, parsed);
  if (!matchesResidual(text, parsed)) return false;
  if (intent === 'sports') return isSportsEvent(event);
  if (intent === 'nightlife') return isNightOut(event);
  if (intent === 'music') return eventMatchesMusicIntent(event, parsed);
  return intent === 'general' || matchesTopic(text, parsed);
}

export function placeMatchesSceneSearchIntent(
  place: SceneSearchPlace,
  parsed: SceneSearchParsedQuery,
): boolean {
  const types = [place.venueType, place.placeCategory];
  if (parsed.excludeNightlife && types.some((type) => NIGHTLIFE_PLACE.test(normalizeSearchText(type))))
    return false;

  const query = parsed.positiveQuery ?? parsed.normalizedQuery;
  const placeType = parsePlaceTypeSearchIntent(query);
  if (placeType) return matchesPlaceTypeSearchIntent(place, placeType);
  const culinary = getCulinarySearchIntent(query);
  if (culinary)
    return culinary === 'food'
      ? FOOD_PLACE.test(joinSearchText(...types))
      : matchesCuisineVenueSearchIntent(place, culinary);

  if (parsed.teamKeys.length > 0 && !parsed.teamKeys.some((code) => placeHasExplicitTeamTag(place, code)))
    return false;
  return matchesTopic(placeHaystack(place), parsed);
}
