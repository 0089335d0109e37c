/*
 * Rates events and places against a parsed search, and picks the reasons that can be shown with
 * each result. The two compute functions turn one candidate into five parts from 0 to 1, which
 * withTotal combines into a weighted total. The two chip builders read the same scoring object but
 * not the total, so a change of weights leaves the reasons alone. rankScoredItems works on items
 * that already carry a score, so scoring has to come first. Nothing here keeps state, and the
 * current time comes in through the scoring object.
 */
import type { Coordinates } from '@/core/geo/distance';
import { sortByDescending, sumBy } from '@/core/values/lists';
import { clamp } from '@/core/values/numbers';
import { isFiniteNumber } from '@/core/values/read';
import { isEventHappeningNow } from '@/domain/discovery/filters/quickFilters';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { readTargetCoordinates } from '@/domain/geography/location/coordinates';
import {
  isWithinNearbyRadius,
  readEventVenueCoordinates,
  resolveNearbyDistanceMeters,
} from '@/domain/geography/location/nearby';

import type { PlaceSearchRow } from '../eventSearch';
import { matchesFuzzyText } from '../searchText';
import type { SceneSearchParsedQuery, SceneSearchTimeFilter } from './parsedQuery';
import { eventHaystack, placeHasExplicitTeamTag, placeHaystack } from './sceneIntentMatching';
import {
  eventMatchesSceneSearchCity,
  eventMatchesSceneSearchTime,
  placeMatchesSceneSearchCity,
  type SceneSearchLocation,
} from './sceneScopeMatching';
import { isOneOfTeams, type SceneSearchPersonalContext } from './sceneScoring';
import { eventMatchesMusicIntent } from './subjectScores';

/**
 * The weights add up to 1, which lets a candidate with five perfect parts reach exactly 1. When
 * raising one weight, lower another, or the clamp in withTotal will make the best candidates tie.
 */
export const SCENE_SEARCH_SCORE_WEIGHTS = {
  /** How well the explicit parts of the query match. */
  structuredMatch: 0.35,
  /** How alike the query and the candidate's text are. */
  vectorSimilarity: 0.2,
  recencyDensity: 0.2,
  geoDistance: 0.15,
  personalization: 0.1,
} as const;
type ScoreParts = Record<keyof typeof SCENE_SEARCH_SCORE_WEIGHTS, number>;

/** Every part, and their weighted total, from 0 to 1. */
export type SceneSearchScoreBreakdown = ScoreParts & { total: number };

/**
 * The order here is the order in which reasons are returned, since listReasons filters this list.
 * Callers that show only the first few depend on it.
 */
const SCENE_SEARCH_REASONS = [
  'popular_tonight',
  'near_you',
  'in_city',
  'happening_now',
  'team_match',
  'music_scene',
  'from_follows',
  'verified_venue',
  'people_saving',
] as const;
export type SceneSearchReason = (typeof SCENE_SEARCH_REASONS)[number];

/** The likeness of the query and a candidate's text, from 0 to 1. */
export type SimilarityOf = (document: { id: string; haystack: string }) => number;

export type SceneSearchScoring = {
  parsed: SceneSearchParsedQuery;
  location: SceneSearchLocation;
  personal: SceneSearchPersonalContext;
  now: Date;
  /**
   * Scores measure distance from this point, whereas the reason chips measure from
   * location.coordinates.
   */
  origin?: Coordinates | null;
  /**
   * Without this function the similarity part is 0, so an event's total can't exceed 0.8.
   */
  similarityOf?: SimilarityOf;
};

/**
 * Upper limits in meters with their scores. They must stay in ascending order, because closeness
 * takes the first band that fits.
 */
const DISTANCE_BANDS = [
  [2000, 1],
  [8000, 0.85],
  [20_000, 0.55],
] as const;
/**
 * Filters without an entry earn nothing from this table. "now" and "none" get their worth in
 * liveliness.
 */
const TIME_FITS: Partial<Record<SceneSearchTimeFilter, number>> = {
  tonight: 0.45,
  this_weekend: 0.35,
  today: 0.3,
};
const LOWEST_TOTAL = 0.05;

/**
 * A value that isn't a finite number becomes 0, so that one bad count can't turn the whole total
 * into NaN.
 */
const clamp01 = (value: number) => (isFiniteNumber(value) ? clamp(value, 0, 1) : 0);
/**
 * The part of a full score that a count earns: 20 of 80 gives 0.25, and 80 or more gives 1. A
 * missing count is 0.
 */
const share = (value: number | null | undefined, full: number) => clamp01((value ?? 0) / full);
/**
 * Keys are written with underscores but the text with spaces, so "hip_hop" is looked for as "hip
 * hop". An empty list of keys matches nothing.
 */
const includesAny = (text: string, keys: readonly string[]) =>
  keys.some((key) => text.includes(key.replaceAll('_', ' ')));
const isIn = (id: string, ids: readonly string[] | undefined) => ids?.includes(id) === true;

/**
 * Adds the worth of the conditions that hold and caps the sum at 1. The worths in a call may
 * therefore add up to more than 1.
 */
const addUp = (...parts: (readonly [holds: boolean, worth: number])[]) =>
  clamp01(sumBy(parts, ([holds, worth]) => (holds ? worth : 0)));

/**
 * Each product is written out, so a new weight must also be added to this sum. The compiler only
 * insists that the callers supply the part.
 */
function withTotal(parts: ScoreParts): SceneSearchScoreBreakdown {
  const weights = SCENE_SEARCH_SCORE_WEIGHTS;
  const total =
    parts.structuredMatch * weights.structuredMatch +
    parts.vectorSimilarity * weights.vectorSimilarity +
    parts.recencyDensity * weights.recencyDensity +
    parts.geoDistance * weights.geoDistance +
    parts.personalization * weights.personalization;
  return { ...parts, total: clamp01(total) };
}

/**
 * A known distance decides alone, even for a candidate in the right city: 5 km gives 0.85 and 30
 * km gives 0.2. The city counts only when the distance is unknown, and then as much as the second
 * band.
 */
function closeness(distance: number | null, isInCity: boolean, { parsed }: SceneSearchScoring): number {
  if (distance !== null) return DISTANCE_BANDS.find(([meters]) => distance <= meters)?.[1] ?? 0.2;
  if (isInCity) return 0.85;
  return parsed.locationMode === 'global' ? 0.4 : 0.15;
}

/**
 * A global search has no city to be in, so its candidates without a distance get 0.4 from
 * closeness and never the "in_city" chip.
 */
const isEventInCity = (event: DiscoveryEvent, location: SceneSearchLocation) =>
  location.locationMode !== 'global' && eventMatchesSceneSearchCity(event, location);
const isPlaceInCity = (place: PlaceSearchRow, location: SceneSearchLocation) =>
  location.locationMode !== 'global' && placeMatchesSceneSearchCity(place, location);

/** A city in the query is the member's own only if the member is there now. */
const isMembersCity = ({ source, coordinates }: SceneSearchLocation) =>
  source !== 'query' || Boolean(coordinates);

/**
 * Adds up how well the time fits, how busy the event is and whether it is on now. For the filter
 * "tonight", an event tonight that hasn't begun, with 40 going, 10 likes and no other counts, gets
 * 0.45 + 0.15 + 0.05 + 0.1 = 0.75.
 */
function liveliness(event: DiscoveryEvent, { parsed, now }: SceneSearchScoring): number {
  const { timeFilter } = parsed;
  const matches = (filter: SceneSearchTimeFilter) =>
    eventMatchesSceneSearchTime(event, filter, event.cityKey, now);
  const isNow = isEventHappeningNow(event, now);
  const isTonight = matches('tonight');

  // The two cases below override this value. With the filter "now", only isEventHappeningNow can
  // earn a time fit, as TIME_FITS has no entry for it.
  let timeFit = matches(timeFilter) ? (TIME_FITS[timeFilter] ?? 0) : 0;
  if (timeFilter === 'now' && isNow) timeFit = 0.45;
  if (timeFilter === 'none' && isTonight) timeFit = 0.2;
  const density = clamp01(
    0.3 * share(event.goingCount, 80) +
      0.2 * share(event.likeCount, 40) +
      0.25 * share(event.hereNowCount, 30) +
      0.15 * share(event.pulseScore, 100) +
      (isTonight ? 0.1 : 0),
  );
  // The factor comes after the clamp, so an event at an unverified venue never gets more than 0.9
  // here, however busy it is.
  return clamp01(timeFit + density + (isNow ? 0.15 : 0)) * (event.venue.verified ? 1 : 0.9);
}

/**
 * A hit in the title and one in the categories give a structured match of 0.45 + 0.25 = 0.7, which
 * adds 0.245 to the total. Followed and favorite teams are merged first, so a team in both lists
 * counts once.
 */
export function computeSceneSearchScoreBreakdownForEvent(
  event: DiscoveryEvent,
  scoring: SceneSearchScoring,
): SceneSearchScoreBreakdown {
  const { parsed, personal, origin } = scoring;
  const { residualText } = parsed;
  const haystack = eventHaystack(event);
  const teams = [...(personal.followedTeamCodes ?? []), ...(personal.favoriteTeamCodes ?? [])];
  const distance = resolveNearbyDistanceMeters({ origin, target: readEventVenueCoordinates(event) });
  return withTotal({
    structuredMatch: addUp(
      [residualText !== '' && matchesFuzzyText(event.title, residualText), 0.45],
      [residualText !== '' && matchesFuzzyText(event.venue.name, residualText), 0.35],
      [includesAny(haystack, parsed.categories), 0.25],
      [includesAny(haystack, parsed.genres), 0.25],
      [isOneOfTeams(event, parsed.teamKeys), 0.35],
    ),
    vectorSimilarity: clamp01(scoring.similarityOf?.({ id: event.id, haystack }) ?? 0),
    recencyDensity: liveliness(event, scoring),
    geoDistance: closeness(distance, isEventInCity(event, scoring.location), scoring),
    personalization: addUp(
      [isOneOfTeams(event, teams), 0.55],
      [isIn(event.venue.id, personal.followedVenueIds), 0.25],
      [isIn(event.id, personal.savedEventIds), 0.2],
    ),
  });
}

/**
 * Places have no start time or guest counts, so their recencyDensity rests on the intent, the
 * rooftop vibe and verification, and ends at 0.35. Since the structured match ends at 0.9, a place
 * can total at most 0.835, which matters when places and events share one ranking.
 */
export function computeSceneSearchScoreBreakdownForPlace(
  place: PlaceSearchRow,
  scoring: SceneSearchScoring,
): SceneSearchScoreBreakdown {
  const { parsed, personal, origin } = scoring;
  const { residualText } = parsed;
  const haystack = placeHaystack(place);
  const target = readTargetCoordinates(place.lat, place.lng);
  return withTotal({
    structuredMatch: addUp(
      [residualText !== '' && matchesFuzzyText(place.name, residualText), 0.5],
      [includesAny(haystack, parsed.vibes), 0.2],
      [includesAny(haystack, parsed.categories), 0.2],
    ),
    vectorSimilarity: clamp01(scoring.similarityOf?.({ id: place.id, haystack }) ?? 0),
    recencyDensity: addUp(
      [parsed.intent === 'venue_search' || parsed.vibes.includes('rooftop'), 0.15],
      [place.verified === true, 0.2],
    ),
    geoDistance: closeness(
      resolveNearbyDistanceMeters({ origin, target }),
      isPlaceInCity(place, scoring.location),
      scoring,
    ),
    personalization: addUp(
      [isIn(place.id, personal.followedVenueIds), 0.6],
      [isIn(place.id, personal.savedPlaceIds), 0.4],
    ),
  });
}

/**
 * A reason that is left out counts as false, which lets the place chips skip those that only suit
 * events.
 */
function listReasons(reasons: Partial<Record<SceneSearchReason, boolean>>): SceneSearchReason[] {
  return SCENE_SEARCH_REASONS.filter((reason) => reasons[reason]);
}

/**
 * "near_you" rules out "in_city", so a result never shows both. "music_scene" requires a genre,
 * because eventMatchesMusicIntent accepts any musical event when the list of genres is empty.
 */
export function buildEventReasonChips(
  event: DiscoveryEvent,
  { parsed, location, personal, now }: SceneSearchScoring,
): SceneSearchReason[] {
  const going = event.goingCount ?? 0;
  const isNear = isWithinNearbyRadius({
    origin: location.coordinates,
    target: readEventVenueCoordinates(event),
  });
  return listReasons({
    popular_tonight:
      parsed.timeFilter === 'tonight' &&
      going >= 12 &&
      eventMatchesSceneSearchTime(event, 'tonight', location.backendCityKey, now),
    near_you: isNear,
    in_city: !isNear && isMembersCity(location) && isEventInCity(event, location),
    happening_now: isEventHappeningNow(event, now),
    team_match: isOneOfTeams(event, parsed.teamKeys),
    music_scene:
      parsed.intent === 'music' && parsed.genres.length > 0 && eventMatchesMusicIntent(event, parsed),
    from_follows:
      isOneOfTeams(event, personal.followedTeamCodes ?? []) ||
      isIn(event.venue.id, personal.followedVenueIds) ||
      isIn(event.id, personal.savedEventIds),
    verified_venue: event.venue.verified,
    people_saving: going >= 20 || (event.likeCount ?? 0) >= 10,
  });
}

/**
 * Unlike the score, "team_match" requires an explicit team tag on the place.
 */
export function buildPlaceReasonChips(
  place: PlaceSearchRow,
  { parsed, location, personal }: SceneSearchScoring,
): SceneSearchReason[] {
  const isNear = isWithinNearbyRadius({
    origin: location.coordinates,
    target: readTargetCoordinates(place.lat, place.lng),
  });
  return listReasons({
    near_you: isNear,
    in_city: !isNear && isMembersCity(location) && isPlaceInCity(place, location),
    verified_venue: place.verified === true,
    team_match: parsed.teamKeys.some((code) => placeHasExplicitTeamTag(place, code)),
    from_follows: isIn(place.id, personal.followedVenueIds) || isIn(place.id, personal.savedPlaceIds),
  });
}

/**
 * The minimum itself still passes. Filtering makes a new array first, so the caller's list keeps
 * its order.
 */
export function rankScoredItems<Scored extends { score: number }>(
  items: readonly Scored[],
  minimum = LOWEST_TOTAL,
): Scored[] {
  return sortByDescending(
    items.filter(({ score }) => score >= minimum),
    ({ score }) => score,
  );
}
