import type { GlobalSearchResult } from '../searchResult';

/**
 * Sets a city's number of events to the one from the backend. Only some of its events are loaded, so they can't be
 * counted here. The number for a district is unknown.
 */
export function withKnownCount(
  result: GlobalSearchResult,
  cityCounts?: ReadonlyMap<string, number>,
): GlobalSearchResult {
  if (result.type !== 'city') return result;
  const eventCount = (!result.areaKey && cityCounts?.get(result.cityKey)) || 0;
  return eventCount === 0 ? { ...result, eventCountKnown: false } : { ...result, eventCount };
}
