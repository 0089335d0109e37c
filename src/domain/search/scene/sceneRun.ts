import { t as translate } from '@i18n/i18n';
import type { Translate } from '@i18n/translationKey';

import { currentDate } from '@/core/time/clock';
import { WEEK_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { groupBy } from '@/core/values/lists';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { shortCityLabel } from '@/domain/geography/geographyLabels';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { resolveCityOfSharedName } from '@/domain/geography/markets/marketAreas';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';

import type { PlaceSearchRow } from '../eventSearch';
import { asksForKindOfPlace } from '../intents/placeQueries';
import { eventDiscoveryTags } from '../resultsFromEvents';
import {
  type EventSearchResult,
  type GlobalSearchResult,
  TEAM_VIBE,
  type VibeSearchResult,
} from '../searchResult';
import { buildEventSearchResult, buildPlaceSearchResult, dedupeGlobalSearchResults } from '../searchResults';
import { formatSearchAreaFallbackNotice, type SearchAreaFallbackLevel } from './areaFallback';
import { resolveSceneInterestRisingCard, type SceneInterestRisingCard } from './interestRising';
import {
  resolveSearchLocationIntent,
  scoreSearchIntentBoost,
  type SearchLocationIntent,
} from './locationIntent';
import { namesTime, type SceneSearchParsedQuery } from './parsedQuery';
import { resolveTeamLabelFromCode } from './parseSceneQuery';
import { findClosestEvents, findEvents } from './sceneEvents';
import { buildGroups, type SceneSearchGroup } from './sceneGroups';
import { countPlaceMentions, eventHaystack, scorePlaceKinds, placeHaystack } from './sceneIntentMatching';
import { resolveNearMeLocationNotice, resolveSceneSearchOrigin } from './sceneLocation';
import {
  eventMatchesSceneSearchCity,
  eventMatchesSceneSearchTime,
  filterSceneSearchPlaces,
  isPlaceInArea,
  type SceneSearchLocation,
} from './sceneScopeMatching';
import {
  rankSceneSearchEvents,
  rankSceneSearchPlaces,
  type SceneSearchPersonalContext,
} from './sceneScoring';
import {
  isSceneSearchPolicyBlocked,
  type SceneSearchIntent,
  type SceneSearchIntentFamily,
} from './sceneSearchIntent';
import {
  buildEventReasonChips,
  buildPlaceReasonChips,
  computeSceneSearchScoreBreakdownForEvent,
  computeSceneSearchScoreBreakdownForPlace,
  rankScoredItems,
  type SceneSearchScoring,
  type SimilarityOf,
} from './scoreBreakdown';
import { scoreQueryMatch, scoreWishes } from './subjectScores';

/** Sent to the backend after a search: the query, and the texts of its results to compare it with. */
export type SceneSearchCommit = {
  normalizedQuery: string;
  cityKey: string | null;
  intentFamily: SceneSearchIntentFamily;
  teamKeys: string[];
  documents: { id: string; haystack: string; type: 'event' | 'venue' }[];
};

export type SceneSearchRun = {
  parsed: SceneSearchParsedQuery;
  intentFamily: SceneSearchIntentFamily;
  location: SceneSearchLocation;
  active: boolean;
  groups: SceneSearchGroup[];
  bestMatches: GlobalSearchResult[];
  events: GlobalSearchResult[];
  venues: GlobalSearchResult[];
  vibes: GlobalSearchResult[];
  cities: GlobalSearchResult[];
  allResults: GlobalSearchResult[];
  /** Similar events. Offered if nothing matches, or if the query names a time and only places match. */
  closest: EventSearchResult[];
  /** The matching events for the map, best first. */
  mapEvents: DiscoveryEvent[];
  /** Whether to hide recommended events, since they have nothing to do with the query. */
  suppressFallback: boolean;
  interestRising: SceneInterestRisingCard | null;
  areaIntent: SearchLocationIntent | null;
  areaFallbackLevel: SearchAreaFallbackLevel | null;
  areaFallbackNotice: string | null;
  nearMeNotice: string | null;
  /** Null if the search must not be recorded, for example if it is blocked. */
  commit: SceneSearchCommit | null;
};

export type SceneSearchInput = {
  intent: SceneSearchIntent;
  location: SceneSearchLocation;
  events: readonly DiscoveryEvent[];
  places?: readonly PlaceSearchRow[];
  personal?: SceneSearchPersonalContext;
  now?: Date;
  similarityOf?: SimilarityOf;
  /** The number of members who recently searched for the same team, or made the same kind of search. */
  demandCount?: number;
  t?: Translate;
};

const MAX_EVENTS = 60;
const MAX_PLACES = 40;
const MAX_BEST_MATCHES = 8;
/** The ranking points of a perfect match, roughly. */
const FULL_POINTS = 400;
/** The highest bonus for an event that starts soon. It puts the sooner of two equally good events first. */
const SOON_LEAD = 0.15;
const SOON_MS = 2 * WEEK_MS;
/** Puts places before events if the query asks for a kind of place. For the exceptions, see `eventsLead`. */
const KIND_LEAD = 2;

function emptyRun(
  { parsed, family, active }: SceneSearchIntent,
  location: SceneSearchLocation,
): SceneSearchRun {
  return {
    parsed,
    intentFamily: family,
    location,
    active,
    groups: [],
    bestMatches: [],
    events: [],
    venues: [],
    vibes: [],
    cities: [],
    allResults: [],
    closest: [],
    mapEvents: [],
    suppressFallback: active,
    interestRising: null,
    areaIntent: null,
    areaFallbackLevel: null,
    areaFallbackNotice: null,
    nearMeNotice: null,
    commit: null,
  };
}

/** Returns filters for the current feed: the teams in the query, and its vibes if the feed has events with them. */
function buildTeamVibeResults(
  { teamKeys, vibes, explicitCityKey }: SceneSearchParsedQuery,
  foundCount: number,
  events: readonly DiscoveryEvent[],
  t: Translate,
): VibeSearchResult[] {
  if (foundCount === 0 || explicitCityKey) return [];
  const teams = teamKeys.slice(0, 2).flatMap((code): VibeSearchResult[] => {
    const team = resolveTeamLabelFromCode(code);
    if (!team) return [];
    const label = t('sceneSearch.supporterScenes', { team: localizeTeamName(team, t) });
    return [{ type: 'vibe', tag: `${TEAM_VIBE}${code}`, label, eventCount: foundCount }];
  });
  const tags = groupBy(events.flatMap(eventDiscoveryTags), (tag) => tag);
  const own = vibes.slice(0, 2).flatMap((vibe): VibeSearchResult[] => {
    // Members search for "outdoor", but events have the tag "outdoors".
    const tag = [vibe, `${vibe}s`].find((name) => tags.has(name));
    if (!tag) return [];
    return [{ type: 'vibe', tag, label: tag.replaceAll('_', ' '), eventCount: tags.get(tag)?.length ?? 0 }];
  });
  return [...teams, ...own];
}

function soonness({ startTime }: DiscoveryEvent, now: Date): number {
  const wait = Math.max(0, (parseInstant(startTime) ?? Infinity) - now.getTime());
  return SOON_LEAD * Math.max(0, 1 - wait / SOON_MS);
}

export function buildSceneSearchRun(input: SceneSearchInput): SceneSearchRun {
  const { intent, location, personal = {}, now = currentDate(), t = translate } = input;
  const { parsed, family } = intent;
  const run = emptyRun(intent, location);
  if (!parsed.normalizedQuery || isSceneSearchPolicyBlocked(parsed)) return run;
  const nearMeNotice = resolveNearMeLocationNotice(location, t);
  if (location.needsLocationSetup) return { ...run, nearMeNotice };

  const area = resolveSearchLocationIntent(parsed);
  const places = rankSceneSearchPlaces(
    filterSceneSearchPlaces(input.places ?? [], parsed, location),
    parsed,
    location,
  ).slice(0, MAX_PLACES);

  const wantsPlaces = asksForKindOfPlace(parsed);
  const { events: found, fallback: widened } = findEvents(input, parsed, area, now);
  // If the district itself has a matching place, leave out events in other districts. For example, a club in Brickell
  // is enough for "clubs in Brickell".
  const isAnswered =
    wantsPlaces &&
    widened !== null &&
    widened.level !== 'exact_area' &&
    places.some((place) => isPlaceInArea(place, widened.exactAreaKey));
  const fallback = isAnswered ? null : widened;
  // A wider area may include other cities. So don't rank its events by city, which would drop them.
  const searched = fallback?.resolvedAreaKey ? { ...location, locationMode: 'global' as const } : location;
  const events = rankSceneSearchEvents(isAnswered ? [] : found, parsed, searched, personal, now).slice(
    0,
    MAX_EVENTS,
  );

  const origin = resolveSceneSearchOrigin(location);
  const scoring: SceneSearchScoring = {
    parsed,
    location,
    personal,
    now,
    origin,
    similarityOf: input.similarityOf,
  };
  const boostOptions = { originCoordinates: location.coordinates, now };
  // Show events before places if the query:
  // - names a theater, since the member wants to see a play.
  // - names a genre, as in "bar with techno", since most bars never play it.
  // - names a later time, as in "rooftop party on Saturday", since places may be closed then.
  const eventsLead =
    wantsPlaces &&
    (parsed.placeKinds.includes('theater') ||
      parsed.genres.length > 0 ||
      (namesTime(parsed) && parsed.timeFilter !== 'now'));
  // The ranking points count very little. They decide between events that are otherwise about equal.
  const scoredEvents = rankScoredItems(
    events.map((event, index) => ({
      result: buildEventSearchResult(event),
      score:
        computeSceneSearchScoreBreakdownForEvent(event, scoring).total +
        (scoreSearchIntentBoost(event, area, boostOptions) + events.length - index) / FULL_POINTS +
        (scoreQueryMatch(event, parsed) ?? 0) +
        (eventsLead ? KIND_LEAD : 0) +
        scoreWishes(event, parsed) +
        soonness(event, now),
      reasons: buildEventReasonChips(event, scoring),
      sourceEvent: event,
    })),
  );
  const scoredPlaces = rankScoredItems(
    places.map((place) => ({
      result: buildPlaceSearchResult(place),
      score:
        computeSceneSearchScoreBreakdownForPlace(place, scoring).total +
        (wantsPlaces && !eventsLead ? KIND_LEAD : 0) +
        scorePlaceKinds(place, parsed.placeKinds) +
        countPlaceMentions(place, parsed) +
        scorePlaceKinds(place, parsed.schools ?? []) * KIND_LEAD,
      reasons: buildPlaceReasonChips(place, scoring),
    })),
  );
  const best = rankScoredItems([...scoredEvents, ...scoredPlaces]).slice(0, MAX_BEST_MATCHES);

  const city = localizeStoredCityName(shortCityLabel(location.cityName), null, t);
  const interestRising = resolveSceneInterestRisingCard(
    {
      hasRealResults: best.length > 0,
      demandCount: input.demandCount ?? 0,
      intentFamily: family,
      teamKeys: parsed.teamKeys,
      cityName: city || t('sceneSearch.defaultCity'),
    },
    t,
  );
  const groups = buildGroups(best, scoredEvents, scoredPlaces, now);
  const isUpcoming = (event: DiscoveryEvent) =>
    eventMatchesSceneSearchTime(event, 'none', location.backendCityKey, now) &&
    eventMatchesSceneSearchCity(event, location);
  const upcoming = parsed.vibes.length > 0 ? input.events.filter(isUpcoming) : [];
  const results = {
    bestMatches: best.map(({ result }) => result),
    events: scoredEvents.map(({ result }) => result),
    venues: scoredPlaces.map(({ result }) => result),
    vibes: buildTeamVibeResults(parsed, scoredEvents.length, upcoming, t),
    cities: describeCity(parsed, scoredEvents.length),
  };
  return {
    ...run,
    ...results,
    groups: interestRising ? [...groups, { id: 'interest_rising', items: [] }] : groups,
    allResults: dedupeGlobalSearchResults(Object.values(results).flat()),
    closest:
      scoredEvents.length > 0 || (best.length > 0 && !namesTime(parsed))
        ? []
        : findClosestEvents(input, parsed, area, now, best.length > 0).map((event) =>
            buildEventSearchResult(event),
          ),
    mapEvents: scoredEvents.map(({ sourceEvent }) => sourceEvent),
    interestRising,
    areaIntent: area,
    areaFallbackLevel: fallback?.level ?? null,
    areaFallbackNotice: fallback && formatSearchAreaFallbackNotice(fallback, t),
    nearMeNotice,
    commit: {
      normalizedQuery: parsed.normalizedQuery,
      cityKey: location.backendCityKey ?? null,
      intentFamily: family,
      teamKeys: parsed.teamKeys,
      documents: [
        ...events.map((event) => ({ id: event.id, haystack: eventHaystack(event), type: 'event' as const })),
        ...places.map((place) => ({ id: place.id, haystack: placeHaystack(place), type: 'venue' as const })),
      ],
    },
  };
}

function describeCity(parsed: SceneSearchParsedQuery, eventCount: number): GlobalSearchResult[] {
  const { explicitCityKey, explicitCityName, neighborhoodKey: areaKey, residualText, intent } = parsed;
  const shared = resolveCityOfSharedName(parsed.normalizedQuery);
  if (shared) return [{ type: 'city', cityKey: shared.cityKey, name: shared.displayName, eventCount: 0 }];
  const isAboutCity = !residualText && (intent === 'general' || intent === 'city_search');
  return isAboutCity && explicitCityKey && explicitCityName
    ? [
        {
          type: 'city',
          cityKey: explicitCityKey,
          ...(areaKey && { areaKey }),
          name: explicitCityName,
          eventCount,
        },
      ]
    : [];
}
