/*
 * Narrows search results to a category and finds supported cities that the existing results lack.
 * The filter looks up each result's type in a table. The fallback runs separately: it compares the
 * normalized query with several spellings of each supported city and returns only the additional
 * cities, so the caller has to combine them with the existing results.
 */
import { uniqueBy } from '@/core/values/lists';
import { isKeyOf } from '@/core/values/read';
import { listSupportedCities } from '@/domain/geography/supportedCities';

import type { SearchCategory } from '../searchCategories';
import type { GlobalSearchResult } from '../searchResult';
import { normalizeSearchText } from '../searchText';

type ResultType = GlobalSearchResult['type'];

/**
 * A category without an entry here doesn't filter at all. Scenes belong to both vibes and live.
 */
const CATEGORY_TYPES: Partial<Record<SearchCategory, readonly ResultType[]>> = {
  cities: ['city'],
  venues: ['venue', 'candidate_place', 'mapbox_place', 'request_place'],
  events: ['event'],
  artists: ['artist'],
  vibes: ['vibe', 'scene'],
  live: ['scene'],
};
const MIN_CITY_QUERY_LENGTH = 3;
const MAX_CITIES = 8;

export function resultMatchesSearchCategory(
  { type }: Pick<GlobalSearchResult, 'type'>,
  category: SearchCategory | null,
): boolean {
  // Comparing with false lets a missing type list count as a match.
  return (
    !category || !isKeyOf(CATEGORY_TYPES, category) || CATEGORY_TYPES[category]?.includes(type) !== false
  );
}

export function filterSearchResultsByCategory(
  results: readonly GlobalSearchResult[],
  category: SearchCategory | null,
): GlobalSearchResult[] {
  return results.filter((result) => resultMatchesSearchCategory(result, category));
}

export function resolveRegistryDestinationFallback({
  query,
  category,
  blocked,
  existing,
}: {
  query: string;
  category: SearchCategory | null;
  blocked: boolean;
  existing: readonly GlobalSearchResult[];
}): GlobalSearchResult[] {
  const wanted = normalizeSearchText(query);
  // The length is measured after normalization, so characters removed there don't count.
  if (blocked || category !== 'cities' || wanted.length < MIN_CITY_QUERY_LENGTH) return [];

  const taken = new Set(existing.flatMap((result) => (result.type === 'city' ? result.cityKey : [])));
  const named = listSupportedCities().filter((city) => {
    const { city: name, region, country } = city;
    const join = (...parts: (string | null | undefined)[]) => parts.filter(Boolean).join(' ');
    // The whole spelling must match, not just its start: "par" doesn't find a city known only as
    // "Paris".
    return (
      !taken.has(city.cityKey) &&
      [
        name,
        city.label,
        city.cityKey,
        city.onboardingCityKey,
        join(name, region),
        join(name, country),
        join(name, region, country),
      ].some((known) => normalizeSearchText(known) === wanted)
    );
  });
  // The registry lookup brings no event count, so the 0 is marked as not known.
  return uniqueBy(named, ({ cityKey }) => cityKey)
    .slice(0, MAX_CITIES)
    .map(({ cityKey, city, region, country }) => ({
      type: 'city',
      cityKey,
      name: [city, region, country].filter(Boolean).join(', '),
      eventCount: 0,
      eventCountKnown: false,
    }));
}
