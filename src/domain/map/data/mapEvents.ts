/*
 * Chooses the events that the map draws, from a search or from browsing. Search results count only
 * while they belong to the request now shown. Browsed events are filtered and, if the profile has
 * signals of interest, ranked by them.
 */
import { applyHomeEventFilters, type HomeEventFilterOptions } from '@/domain/discovery/filters/homeFilters';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { SceneInterestProfile } from '@/domain/ranking/taste/sceneInterestProfile';
import { rankEventsBySceneInterest } from '@/domain/ranking/taste/sceneMatching';
import { eventToSceneDiscoveryTarget } from '@/domain/ranking/taste/sceneTarget';

/**
 * Each field that can change the results belongs in this list; if one were left out, results of an
 * earlier request would pass as current.
 */
const SEARCH_REQUEST_FIELDS = [
  'query',
  'intentQuery',
  'backendCityKey',
  'viewerId',
  'category',
  'travelStartDate',
  'travelEndDate',
] as const;

type MapSearchRequest = { query: string } & Partial<
  Record<(typeof SEARCH_REQUEST_FIELDS)[number], string | null>
>;

export type MapSearchResult = MapSearchRequest & { events: readonly DiscoveryEvent[] };

export function selectCurrentSearchMapEvents(
  result: MapSearchResult | null,
  shown: MapSearchRequest,
): readonly DiscoveryEvent[] | null {
  // Null means that no search result applies, unlike an empty list, which is a current search
  // without hits.
  if (!result?.query.trim()) return null;
  // A missing field equals null, but text is compared exactly: 'Jazz' doesn't match 'jazz'.
  return SEARCH_REQUEST_FIELDS.every((field) => (result[field] ?? null) === (shown[field] ?? null))
    ? result.events
    : null;
}

/** Doesn't filter by category, because the map's lenses do. */
export function selectMapBrowseHomeEvents(
  events: readonly DiscoveryEvent[],
  { quickFilter, activeFilters, cityTimeZone, originCoordinates }: HomeEventFilterOptions,
  sceneInterest?: SceneInterestProfile,
): DiscoveryEvent[] {
  const kept = applyHomeEventFilters(events, { quickFilter, activeFilters, cityTimeZone, originCoordinates });
  return sceneInterest?.hasInterestSignals
    ? rankEventsBySceneInterest(kept, sceneInterest, eventToSceneDiscoveryTarget)
    : kept;
}
