import { trimToLowerCase, trimToNull } from '@/core/text/trim';
import { currentDate } from '@/core/time/clock';
import { parseInstant } from '@/core/time/instants';
import { sortByDescending } from '@/core/values/lists';
import { isEventHappeningNow } from '@/domain/discovery/filters/quickFilters';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { resolveBackendCityKey } from '@/domain/geography/backendCityKeys';
import { getMarketAreaByKey } from '@/domain/geography/markets/marketAreas';
import { resolveAreaIdForEvent } from '@/domain/map/areas/areaResolution';
import { scoreDiscoveryEvent } from '@/domain/ranking/scores/rankScore';
import { detectTeamsInEvent } from '@/domain/worldCup/tournament/teamDetection';

import { mapVibesToSceneTags, scoreSceneFit } from '../sceneFit/sceneTags';
import { joinSearchText, matchesFuzzyText, normalizeSearchText } from '../searchText';
import type { SceneSearchIntentKind, SceneSearchParsedQuery } from './parsedQuery';
import {
  eventHasExplicitTeamTag,
  eventHaystack,
  placeHaystack,
  type SceneSearchPlace,
} from './sceneIntentMatching';
import {
  eventMatchesOvernightSceneSearchWindow,
  eventMatchesSceneSearchCity,
  placeMatchesSceneSearchCity,
  type SceneSearchLocation,
} from './sceneScopeMatching';

export interface SceneSearchPersonalContext {
  followedTeamCodes?: readonly string[];
  favoriteTeamCodes?: readonly string[];
  followedVenueIds?: readonly string[];
  savedEventIds?: readonly string[];
  savedPlaceIds?: readonly string[];
}

const LOWEST_EVENT_SCORE = -40;
const LOWEST_PLACE_SCORE = -30;
const MAX_CROWD_POINTS = 30;
const GOING_PER_POINT = 8;
const DISCOVERY_SHARE = 0.35;

const WATCHING: [RegExp, number] = [/\b(?:watch party|fan|soccer|football|sports|sports bar|viewing)\b/, 28];
const INTENT_BONUSES: Partial<Record<SceneSearchIntentKind, [RegExp, number]>> = {
  nightlife: [/\b(?:party|nightlife|club|bar|rooftop)\b/, 24],
  sports: [/\b(?:sports?|deportes|soccer|football|basketball|baseball|hockey|tennis)\b/, 28],
  watch_party: WATCHING,
  team_supporter_scene: WATCHING,
  music: [/\b(?:music|reggaeton|latin|live|dj)\b/, 22],
};

const pointsIf = (holds: boolean, points: number) => (holds ? points : 0);

function intentBonus({ intent }: SceneSearchParsedQuery, text: string): number {
  const [words, points] = INTENT_BONUSES[intent] ?? [];
  return pointsIf(words?.test(text) === true, points ?? 0);
}

export const isOneOfTeams = (event: DiscoveryEvent, codes: readonly string[]) =>
  codes.some(
    (code) => detectTeamsInEvent(event).includes(code.toUpperCase()) || eventHasExplicitTeamTag(event, code),
  );

function placePoints(event: DiscoveryEvent, parsed: SceneSearchParsedQuery, location: SceneSearchLocation) {
  const area = getMarketAreaByKey(resolveAreaIdForEvent(event));
  if (parsed.areaKey && area?.areaKey === parsed.areaKey) return 110;
  if (parsed.cityKey && area?.cityKey === parsed.cityKey) return 75;
  if (location.locationMode === 'global') return 0;
  return eventMatchesSceneSearchCity(event, location) ? 60 : -120;
}

export function scoreSceneSearchEvent(
  event: DiscoveryEvent,
  parsed: SceneSearchParsedQuery,
  location: SceneSearchLocation,
  personal: SceneSearchPersonalContext = {},
  now = currentDate(),
): number {
  const { residualText, categories, teamKeys, timeFilter } = parsed;
  const text = eventHaystack(event);
  const { coordinates } = location;
  const followedTeams = (personal.followedTeamCodes ?? []).map((code) => code.toUpperCase());
  const discovery = scoreDiscoveryEvent(event, {
    now,
    originCoordinates: coordinates ? { lat: coordinates.latitude, lng: coordinates.longitude } : null,
    anchorCityKey: location.backendCityKey,
    anchorCityName: location.cityName,
    personalIntent: {
      savedEventIds: new Set(personal.savedEventIds),
      followedVenueIds: new Set(personal.followedVenueIds),
      followedTeamCodes: new Set(followedTeams),
    },
  });

  return (
    pointsIf(residualText !== '' && matchesFuzzyText(event.title, residualText), 100) +
    pointsIf(residualText !== '' && matchesFuzzyText(event.venue.name, residualText), 90) +
    pointsIf(
      categories.some((category) => text.includes(category.replaceAll('_', ' '))),
      70,
    ) +
    intentBonus(parsed, text) +
    placePoints(event, parsed, location) +
    pointsIf(isOneOfTeams(event, teamKeys), 90) +
    pointsIf(
      followedTeams.some((code) => teamKeys.includes(code)),
      35,
    ) +
    pointsIf(
      timeFilter === 'tonight' && eventMatchesOvernightSceneSearchWindow(event, location.backendCityKey, now),
      25,
    ) +
    pointsIf(timeFilter === 'now' && isEventHappeningNow(event, now), 30) +
    discovery.finalScore * DISCOVERY_SHARE +
    scoreSceneFit(event, mapVibesToSceneTags(parsed.vibes)) +
    Math.min(MAX_CROWD_POINTS, Math.floor((event.goingCount ?? 0) / GOING_PER_POINT)) +
    pointsIf(event.venue.verified, 10)
  );
}

export function scoreSceneSearchPlace(
  place: SceneSearchPlace,
  parsed: SceneSearchParsedQuery,
  location: SceneSearchLocation,
): number {
  const { residualText } = parsed;
  const cityPoints = placeMatchesSceneSearchCity(place, location) ? 55 : -100;
  return (
    pointsIf(residualText !== '' && matchesFuzzyText(place.name, residualText), 95) +
    intentBonus(parsed, placeHaystack(place)) +
    // If the query names an area, `filterSceneSearchPlaces` has already chosen the places by it.
    (location.locationMode === 'global' || parsed.areaKey ? 0 : cityPoints) +
    pointsIf(place.verified === true, 12)
  );
}

function rank<Item>(items: readonly Item[], lowest: number, scoreOf: (item: Item) => number): Item[] {
  const scored = items.map((item) => ({ item, score: scoreOf(item) })).filter(({ score }) => score > lowest);
  return sortByDescending(scored, ({ score }) => score).map(({ item }) => item);
}

export function rankSceneSearchEvents(
  events: readonly DiscoveryEvent[],
  parsed: SceneSearchParsedQuery,
  location: SceneSearchLocation,
  personal: SceneSearchPersonalContext = {},
  now = currentDate(),
): DiscoveryEvent[] {
  return rank(events, LOWEST_EVENT_SCORE, (event) =>
    scoreSceneSearchEvent(event, parsed, location, personal, now),
  );
}

export function rankSceneSearchPlaces<Place extends SceneSearchPlace>(
  places: readonly Place[],
  parsed: SceneSearchParsedQuery,
  location: SceneSearchLocation,
): Place[] {
  return rank(places, LOWEST_PLACE_SCORE, (place) => scoreSceneSearchPlace(place, parsed, location));
}

/** Two rows with a common key are the same event. */
export function sceneSearchDedupeKeys(event: DiscoveryEvent): string[] {
  const keys = [`id:${trimToNull(event.backendEventId) ?? event.id}`];
  const start = parseInstant(event.startTime);
  const { name, location } = event.venue;
  const country = normalizeSearchText(event.countryCode || location.country);
  const city = normalizeSearchText(location.city);
  const place =
    (resolveBackendCityKey(event.cityKey) ?? trimToLowerCase(event.cityKey)) ||
    (country && city && `${country}:${city}`);
  if (start === null || !place) return keys;

  const { source_event_id: sourceId, external_id: externalId } = event.sourcePayload ?? {};
  const sourceEventId = [sourceId, externalId].map(trimToNull).find(Boolean);
  const source = trimToLowerCase(event.sourceName);
  if (source && sourceEventId) keys.push(JSON.stringify(['source', source, sourceEventId, place, start]));

  const address = normalizeSearchText(location.address);
  const venue =
    trimToNull(event.watchPlaceId) ?? (name && address && `${normalizeSearchText(name)}|${address}`);
  const title = joinSearchText(event.title);
  if (venue && title) keys.push(JSON.stringify(['session', place, venue, title, start]));
  return keys;
}

/** Keeps the first row of each event, so the caller must put the preferred rows first. */
export function dedupeSceneSearchEvents(events: readonly DiscoveryEvent[]): DiscoveryEvent[] {
  const seen = new Set<string>();
  return events.filter((event) => {
    const keys = sceneSearchDedupeKeys(event);
    if (keys.some((key) => seen.has(key))) return false;
    keys.forEach((key) => seen.add(key));
    return true;
  });
}
