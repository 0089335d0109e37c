import type { Coordinates } from '@/core/geo/distance';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { eventIsWithinNearbyRadius } from '@/domain/geography/location/nearby';
import { areaIdMatchesFilter, resolveAreaIdForEvent } from '@/domain/map/areas/areaResolution';
import { eventMatchesGlobalSearch, resolveActiveSearchCategory } from '@/domain/search/eventSearch';
import type { SceneSearchParsedQuery } from '@/domain/search/scene/parsedQuery';
import { eventMatchesSceneSearchIntent } from '@/domain/search/scene/sceneIntentMatching';
import {
  eventMatchesSceneSearchCity,
  eventMatchesSceneSearchDay,
  eventMatchesSceneSearchTime,
  type SceneSearchLocation,
} from '@/domain/search/scene/sceneScopeMatching';
import type { SearchCategory } from '@/domain/search/searchCategories';
import { createNameTest, matchesFuzzyText } from '@/domain/search/searchText';
import { localizeTeamName } from '@/domain/worldCup/tournament/localizedTeamNames';

export type HomeTextFilter = {
  searchQuery?: string;
  searchCategory?: SearchCategory | null;
  /** If this and `sceneSearchLocation` are set, `searchQuery` is only compared with the events' titles. */
  sceneSearchParsed?: SceneSearchParsedQuery | null;
  sceneSearchLocation?: SceneSearchLocation | null;
  originCoordinates?: Coordinates | null;
};

type FollowingItemTexts = Partial<
  Record<'eventTitle' | 'sourceName' | 'venueName' | 'city' | 'eventCityKey' | 'contextLine', string | null>
>;

export function matchesHomeSearch(
  event: DiscoveryEvent,
  query: string,
  category?: SearchCategory | null,
): boolean {
  return eventMatchesGlobalSearch(event, query, resolveActiveSearchCategory(query, category));
}

export function matchesFollowingSearch(item: FollowingItemTexts, query: string): boolean {
  const { eventTitle, sourceName, venueName, city, eventCityKey, contextLine } = item;
  const shown = [localizeTeamName(sourceName ?? ''), localizeStoredCityName(city ?? '', eventCityKey)];
  const text = [eventTitle, sourceName, venueName, city, contextLine, ...shown].join(' ');
  return !query.trim() || matchesFuzzyText(text, query.trim());
}

export function applyHomeTextFilter(
  events: readonly DiscoveryEvent[],
  filter: HomeTextFilter,
  now: Date,
): readonly DiscoveryEvent[] {
  const { sceneSearchParsed: parsed, sceneSearchLocation: location, originCoordinates: origin } = filter;
  if (parsed?.normalizedQuery && location) {
    // The views show only events of their own city, which may have changed since the search.
    const cityKey = parsed.locationMode === 'explicit_city' ? location.backendCityKey : null;
    // Most events of a borough have the city key of its metro area, so compare areas.
    const isInNamedPlace = (event: DiscoveryEvent) =>
      parsed.areaKey
        ? areaIdMatchesFilter(resolveAreaIdForEvent(event), parsed.areaKey)
        : eventMatchesSceneSearchCity(event, location);
    // If the query is the name of an event, such as "Garden Brunch with Live Bossa", find that event, whatever else the
    // words could mean.
    const isNamed = createNameTest(filter.searchQuery ?? '');
    return events.filter(
      (event) =>
        isNamed(event.title) ||
        (eventMatchesSceneSearchTime(event, parsed.timeFilter, cityKey, now) &&
          (!cityKey || isInNamedPlace(event)) &&
          eventMatchesSceneSearchDay(event, parsed, cityKey) &&
          (parsed.locationMode !== 'near_me' || !origin || eventIsWithinNearbyRadius(event, origin)) &&
          eventMatchesSceneSearchIntent(event, parsed)),
    );
  }

  const query = filter.searchQuery?.trim();
  return query ? events.filter((event) => matchesHomeSearch(event, query, filter.searchCategory)) : events;
}
