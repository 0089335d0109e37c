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

  const { policyBlocked, timeFilter, locationMode, intent, placeKinds, residualText, residualIsTeam } =
    parseSceneSearchQuery(query);
  if (
    policyBlocked ||
    timeFilter !== 'none' ||
    locationMode === 'near_me' ||
    locationMode === 'explicit_city'
  )
    return false;
  // "Mike's Boxing Gym" is the name of a place. "Taylor Swift concert" and "mini golf" aren't.
  const isPlaceForMusicOrSport =
    ['music', 'sports'].includes(intent) && placeKinds.length > 0 && !residualIsTeam;
  // In "date night" and "free yoga", all words have a general meaning. So no text is left that could be a name.
  return (
    (['nightlife', 'venue_search', 'event_search', 'general'].includes(intent) || isPlaceForMusicOrSport) &&
    residualText.length >= MIN_NAME_LENGTH
  );
}
