import type { GlobalSearchResult } from '../searchResult';

/** Only some events of a city are loaded, and they tell no count: neither its own, nor that of a part of it. */
export function withKnownCount(
  result: GlobalSearchResult,
  cityCounts?: ReadonlyMap<string, number>,
): GlobalSearchResult {
  if (result.type !== 'city') return result;
  const eventCount = (!result.areaKey && cityCounts?.get(result.cityKey)) || 0;
  return eventCount === 0 ? { ...result, eventCountKnown: false } : { ...result, eventCount };
}
