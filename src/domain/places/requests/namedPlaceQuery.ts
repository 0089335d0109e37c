import { collapseWhitespace } from '@/core/text/trim';
import { isCategoryPlaceSearchQuery } from '@/domain/search/intents/placeQueries';
import { parseSceneSearchQuery } from '@/domain/search/scene/parseSceneQuery';

const MAX_QUERY_LENGTH = 120;
const MIN_NAME_LENGTH = 3;

/** Whether a typed search names one place, and so may be sent as a request. */
export function isNamedPlaceRequestQuery(value: string): boolean {
  const query = collapseWhitespace(value);
  if (query.length > MAX_QUERY_LENGTH || !/[\p{L}\p{N}]/u.test(query) || isCategoryPlaceSearchQuery(query))
    return false;

  const { policyBlocked, timeFilter, locationMode, intent, residualText } = parseSceneSearchQuery(query);
  if (
    policyBlocked ||
    timeFilter !== 'none' ||
    locationMode === 'near_me' ||
    locationMode === 'explicit_city'
  )
    return false;
  // "Date night" and "free yoga" are made of words that name no place.
  return ['nightlife', 'venue_search', 'general'].includes(intent) && residualText.length >= MIN_NAME_LENGTH;
}
