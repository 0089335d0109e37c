import type { Coordinates } from '@/core/geo/distance';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { eventMatchesGlobalSearch, resolveActiveSearchCategory } from '@/domain/search/eventSearch';
import type { SearchCategory } from '@/domain/search/searchCategories';
import { matchesFuzzyText } from '@/domain/search/searchText';

export type HomeTextFilter = {
  searchQuery?: string;
  searchCategory?: SearchCategory | null;
  originCoordinates?: Coordinates | null;
};

type FollowingItemTexts = Partial<
  Record<'eventTitle' | 'sourceName' | 'venueName' | 'city' | 'contextLine', string | null>
>;

export function matchesHomeSearch(
  event: DiscoveryEvent,
  query: string,
  category?: SearchCategory | null,
): boolean {
  return eventMatchesGlobalSearch(event, query, resolveActiveSearchCategory(query, category));
}

export function matchesFollowingSearch(item: FollowingItemTexts, query: string): boolean {
  const text = [item.eventTitle, item.sourceName, item.venueName, item.city, item.contextLine].join(' ');
  return !query.trim() || matchesFuzzyText(text, query.trim());
}

export function applyHomeTextFilter(
  events: readonly DiscoveryEvent[],
  filter: HomeTextFilter,
): readonly DiscoveryEvent[] {
  const query = filter.searchQuery?.trim();
  return query ? events.filter((event) => matchesHomeSearch(event, query, filter.searchCategory)) : events;
}
