import type { GlobalSearchResult } from '../searchResult';

/**
 * Uses the backend's number of events in a city, because the app has loaded only some of them. The number for a district
 * is unknown.
 */
export function withKnownCount(
  result: GlobalSearchResult,
  cityCounts?: ReadonlyMap<string, number>,
): GlobalSearchResult {
  if (result.type !== 'city') return result;
  const eventCount = (!result.areaKey && cityCounts?.get(result.cityKey)) || 0;
  return eventCount === 0 ? { ...result, eventCountKnown: false } : { ...result, eventCount };
}
