/*
 * Chooses the events that the map shows under home's current filters. Matches from the search
 * snapshot win when there are any to use. Otherwise the given events are cut to the travel dates
 * and then go through either the text search filters or the browse selection. The scope supplies
 * the city, the member and the dates for both ways.
 */
import { useMemo } from 'react';

import { applyHomeEventFilters } from '@/domain/discovery/filters/homeFilters';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';
import { selectCurrentSearchMapEvents, selectMapBrowseHomeEvents } from '@/domain/map/data/mapEvents';
import type { UserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';
import { filterItemsByTravelDateWindow } from '@/domain/travel/travelDiscovery';
import type { DiscoveryAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useHomeFilter } from '@/hooks/home/homeFilterContext';
import { useDebouncedValue } from '@/hooks/search/useDebouncedValue';
import type { LocalMapScope } from '@/services/map/localMapFoundation';

export function useMapEvents(
  events: readonly DiscoveryEvent[],
  scope: LocalMapScope,
  { deviceCoordinates: originCoordinates }: DiscoveryAnchor,
  { sceneInterest }: UserDiscoveryWeights,
) {
  const filter = useHomeFilter();
  const { quickFilter, activeFilters, searchCategory, sceneSearchParsed, sceneSearchLocation } = filter;
  const { applyTextFilter } = filter;
  const searchQuery = useDebouncedValue(filter.searchQuery.trim());
  const { backendCityKey, userId, dateWindow } = scope;

  // This gets the raw query, while the local filters below use the debounced one. The memo below
  // keeps its result only as long as this call returns the same array.
  const searchMatches = selectCurrentSearchMapEvents(filter.mapSearchEventSnapshot, {
    query: filter.searchQuery,
    intentQuery: filter.searchIntentQuery,
    category: searchCategory,
    backendCityKey,
    viewerId: userId,
    travelStartDate: dateWindow?.startDate,
    travelEndDate: dateWindow?.endDate,
  });

  const filteredEvents = useMemo(() => {
    // An empty array is truthy, so a search whose snapshot matched nothing gives an empty map
    // instead of falling back to browsing. The copy turns the matches into a new array that
    // callers may change.
    if (searchMatches) return [...searchMatches];
    const cityTimeZone = resolveDiscoveryCityTimezone(backendCityKey);
    const duringTrip = filterItemsByTravelDateWindow(events, dateWindow, cityTimeZone);
    const options = {
      quickFilter,
      activeFilters,
      cityTimeZone,
      originCoordinates,
      applyTextFilter,
      searchQuery,
      searchCategory,
      sceneSearchParsed,
      sceneSearchLocation,
    };
    // The query was trimmed, so typing only spaces counts as browsing. The taste for scenes
    // matters just in that browse branch.
    return searchQuery
      ? applyHomeEventFilters(duringTrip, options)
      : selectMapBrowseHomeEvents(duringTrip, options, sceneInterest);
  }, [
    searchMatches,
    events,
    backendCityKey,
    dateWindow,
    quickFilter,
    activeFilters,
    originCoordinates,
    applyTextFilter,
    searchQuery,
    searchCategory,
    sceneSearchParsed,
    sceneSearchLocation,
    sceneInterest,
  ]);

  return { filteredEvents, searchMatches, searchQuery };
}
