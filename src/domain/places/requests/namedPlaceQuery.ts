import { collapseWhitespace } from '@/core/text/trim';
import { isCategoryPlaceSearchQuery } from '@/domain/search/intents/placeQueries';
import { parseSceneSearchQuery } from '@/domain/search/scene/parseSceneQuery';

const MAX_QUERY_LENGTH = 120;
const MIN_NIGHTLIFE_NAME_LENGTH = 3;
const GENERIC_WORD =
  /^(?:(?:bar|club|venue|place|antro|discoteca|restaurante?|rooftop|nightclub|cafe|pub|lounge)s?|lugar(?:es)?)$/i;

/** Whether a typed search names one place, and so may be sent as a request. */
export function isNamedPlaceRequestQuery(value: string): boolean {
  const query = collapseWhitespace(value);
  if (query.length > MAX_QUERY_LENGTH || !/[\p{L}\p{N}]/u.test(query) || isCategoryPlaceSearchQuery(query))
    return false;

  const { policyBlocked, timeFilter, locationMode, intent, residualText, normalizedQuery } =
    parseSceneSearchQuery(query);
  if (
    policyBlocked ||
    timeFilter !== 'none' ||
    locationMode === 'near_me' ||
    locationMode === 'explicit_city'
  )
    return false;
  if (intent === 'nightlife') return residualText.trim().length >= MIN_NIGHTLIFE_NAME_LENGTH;
  return (intent === 'venue_search' || intent === 'general') && !GENERIC_WORD.test(normalizedQuery);
}
