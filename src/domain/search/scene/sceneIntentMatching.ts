import { unique } from '@/core/values/lists';
import { readStringList } from '@/core/values/read';
import {
  getCanonicalEventCategory,
  getSearchableEventCategory,
} from '@/domain/events/categories/eventCategories';
import { getSearchableEventSubtype } from '@/domain/events/categories/eventSubtypes';
import { isWatchPartyEvent } from '@/domain/events/categories/fanEventPredicates';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { memoizeByObject } from '@/domain/ranking/memoizeByObject';
import { detectTeamsInEvent } from '@/domain/worldCup/tournament/teamDetection';

import { type PlaceSearchRow, searchableTags } from '../eventSearch';
import { matchesCuisineVenueSearchIntent, matchesCulinaryEvent } from '../intents/culinaryIntent';
import { dishesOfPlaceType, matchesPlaceTypeSearchIntent } from '../intents/placeTypeIntent';
import {
  PLACE_KINDS,
  type PlaceKind,
  type PlaceKindKey,
  type Subject,
  SUBJECTS,
} from '../questions/subjectWords';
import { joinSearchText, matchesFuzzyText, normalizeSearchText } from '../searchText';
import { costsAtMost } from './eventPrice';
import type { SceneSearchParsedQuery } from './parsedQuery';
import { scoreQueryMatch, mentionsSubject } from './subjectScores';

export type SceneSearchPlace = Omit<PlaceSearchRow, 'id'>;

const PAYLOAD_TAG_LISTS = [
  'vibe_tags',
  'vibeTags',
  'audience_tags',
  'audienceTags',
  'feature_tags',
  'featureTags',
];

const WATCH_TOPIC = /\b(?:watch party|public viewing|fan zone|soccer|football|sports|supporter)\b/;
const FOOD_PLACE =
  /\b(?:restaurants?|cafes?|coffee shop|bakery|quick service|food market|food hall|taqueria|bistro|seafood)\b/;
/** Places that close before dinner time. */
const CAFE = /\b(?:cafes?|coffee shop|bakery)\b/;
const NIGHTLIFE_PLACE =
  /^(?:nightlife|(?:night ?|dance |jazz )?club|(?:(?:cocktail|sports|dive|listening|wine|karaoke|rooftop) )?bar|(?:bar )?pub|lounge|speakeasy|beer garden|brewery|cantina|mezcaleria|pulqueria|dance hall)$/;

const matchesResidual = (text: string, { residualText }: SceneSearchParsedQuery) =>
  matchesFuzzyText(text, residualText);

export const eventHaystack = memoizeByObject((event: DiscoveryEvent): string => {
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

export const placeHaystack = memoizeByObject((place: SceneSearchPlace): string =>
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

export function eventMatchesSceneSearchIntent(
  event: DiscoveryEvent,
  parsed: SceneSearchParsedQuery,
): boolean {
  const { intent, teamKeys, culinary } = parsed;
  if (parsed.excludeNightlife && (getCanonicalEventCategory(event) ?? event.category) === 'nightlife')
    return false;
  if (!costsAtMost(event, parsed.maxPrice)) return false;
  // A taco night fits a search for Mexican food.
  if (parsed.placeType)
    return (
      matchesCulinaryEvent(event, 'food') &&
      dishesOfPlaceType(parsed.placeType).some((dish) => matchesFuzzyText(eventHaystack(event), dish))
    );
  if (culinary) return matchesCulinaryEvent(event, culinary);
  if (
    teamKeys.length > 0 &&
    !teamKeys.some((code) => detectTeamsInEvent(event).includes(code) || eventHasExplicitTeamTag(event, code))
  )
    return false;

  // "Jazz Ossington" asks for the district Ossington. But "green drinks" doesn't ask for Greenpoint.
  const { neighborhoodKey } = event;
  const namesDistrict = neighborhoodKey && matchesFuzzyText(parsed.residualText, neighborhoodKey);
  const words = eventHaystack(event);
  const text = namesDistrict ? joinSearchText(words, neighborhoodKey) : words;
  if (intent === 'watch_party' || intent === 'team_supporter_scene')
    return (
      (isWatchPartyEvent(event) || WATCH_TOPIC.test(text)) &&
      (!parsed.residualIsTeam || matchesResidual(text, parsed))
    );
  return matchesResidual(text, parsed) && scoreQueryMatch(event, parsed) !== null;
}

/** An empty list means any type. */
export function typesOfPlaceKinds(kinds: readonly PlaceKindKey[]): string[] {
  const rows: PlaceKind[] = kinds.map((kind) => PLACE_KINDS[kind]);
  return rows.some(({ types }) => types.length === 0) ? [] : unique(rows.flatMap(({ types }) => types));
}

export function scorePlaceKinds(
  { venueType, placeCategory }: SceneSearchPlace,
  kinds: readonly PlaceKindKey[],
): number {
  const fitting = kinds.filter((kind) => {
    const types = typesOfPlaceKinds([kind]);
    return types.length === 0 || [venueType, placeCategory].some((type) => type && types.includes(type));
  });
  return kinds.length === 0 ? 0 : fitting.length / kinds.length;
}

/** Whether the query asks for a sports bar and names a team. Any sports bar may show that team's game. */
export const isForAnyTeam = ({ residualIsTeam, placeKinds }: SceneSearchParsedQuery) =>
  residualIsTeam === true && placeKinds.includes('sports_bar');

export function countPlaceMentions(
  place: SceneSearchPlace,
  { subjects, wishes }: SceneSearchParsedQuery,
): number {
  return [...subjects, ...wishes].filter((key) => mentionsSubject(placeHaystack(place), key)).length;
}

export function mentionsRareSubjects(place: SceneSearchPlace, { subjects }: SceneSearchParsedQuery): boolean {
  const rows = subjects.map((key): [string, Subject] => [key, SUBJECTS[key]]);
  return rows.every(([key, { isRare }]) => !isRare || mentionsSubject(placeHaystack(place), key));
}

export function placeMatchesSceneSearchIntent(
  place: SceneSearchPlace,
  parsed: SceneSearchParsedQuery,
): boolean {
  const { placeType, culinary } = parsed;
  const types = [place.venueType, place.placeCategory];
  if (parsed.excludeNightlife && types.some((type) => NIGHTLIFE_PLACE.test(normalizeSearchText(type))))
    return false;

  if (placeType) return matchesPlaceTypeSearchIntent(place, placeType);
  if (culinary)
    return culinary.intent === 'food'
      ? FOOD_PLACE.test(joinSearchText(...types)) &&
          !(parsed.subjects.includes('dinner') && CAFE.test(joinSearchText(...types)))
      : matchesCuisineVenueSearchIntent(place, culinary.intent);

  if (parsed.teamKeys.length > 0 && !parsed.teamKeys.some((code) => placeHasExplicitTeamTag(place, code)))
    return false;
  const text = placeHaystack(place);
  const isOfKind = scorePlaceKinds(place, [...parsed.placeKinds, ...(parsed.schools ?? [])]) > 0;
  const isAbout = [...parsed.subjects, ...parsed.genres].every((key) => mentionsSubject(text, key));
  return (isForAnyTeam(parsed) || matchesResidual(text, parsed)) && (isOfKind || isAbout);
}
