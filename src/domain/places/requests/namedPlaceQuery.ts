import { collapseWhitespace } from '@/core/text/trim';
import { isCategoryPlaceSearchQuery } from '@/domain/search/intents/placeQueries';
import { parseSceneSearchQuery } from '@/domain/search/scene/parseSceneQuery';

const MAX_QUERY_LENGTH = 120;
/** In "Rooftop 93", the name is "93". But in "party 4 my birthday", "4" isn't a name. */
const MIN_NAME_LENGTH = 2;

export function isNamedPlaceRequestQuery(value: string): boolean {
  const query = collapseWhitespace(value);
  if (query.length > MAX_QUERY_LENGTH || !/[\p{L}\p{N}]/u.test(query) || isCategoryPlaceSearchQuery(query))
    return false;

  const { policyBlocked, timeFilter, locationMode, intent, residualText, residualIsTeam } =
    parseSceneSearchQuery(query);
  if (
    policyBlocked ||
    timeFilter !== 'none' ||
    locationMode === 'near_me' ||
    locationMode === 'explicit_city'
  )
    return false;
  const isForGame =
    ['watch_party', 'team_supporter_scene'].includes(intent) || (intent === 'sports' && residualIsTeam);
  // In "date night" and "free yoga", all words have a general meaning. So no text is left that could be a name.
  return !isForGame && intent !== 'city_search' && residualText.length >= MIN_NAME_LENGTH;
}
