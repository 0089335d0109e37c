import { getCulinarySearchIntent } from '@/domain/search/intents/culinaryIntent';
import { isBroadNightlifeVenueQuery, isFitnessVenueQuery } from '@/domain/search/intents/placeQueries';
import { parsePlaceTypeSearchIntent } from '@/domain/search/intents/placeTypeIntent';
import type { SceneSearchParsedQuery } from '@/domain/search/scene/parsedQuery';
import type { SearchCategory } from '@/domain/search/searchCategories';
import type { PlaceSearchHit, PlaceSearchQuery } from '@/domain/search/searchHits';
import { withoutRequestWords } from '@/domain/search/searchText';
import { searchCuratedListsByQuery } from '@/services/curated/curatedLists';

import { searchCandidatePlacesByQuery, searchScenesByQuery } from './entitySearch';
import { searchWatchEventsByQuery } from './eventSearch';
import type { GlobalSearchProviders, RankedSearchHits } from './networkBundle';
import { searchWatchPlacesByQuery } from './placeNameSearch';
import {
  searchPlacesByTypeQuery,
  searchPublishedFoodPlacesByQuery,
  searchPublishedNightlifePlacesByQuery,
} from './placeTypeSearch';
import { searchRankedDiscoveryByQuery } from './rankedSearch';

/** A query for a kind of place is answered by the places of that kind, not by those whose name holds the word. */
function findKindSearch(term: string): ((query: PlaceSearchQuery) => Promise<PlaceSearchHit[]>) | null {
  if (isBroadNightlifeVenueQuery(term)) return searchPublishedNightlifePlacesByQuery;
  const culinary = getCulinarySearchIntent(term);
  if (culinary) return culinary === 'food' ? searchPublishedFoodPlacesByQuery : searchPlacesByTypeQuery;
  if (isFitnessVenueQuery(term)) return searchWatchPlacesByQuery;
  return parsePlaceTypeSearchIntent(term) ? searchPlacesByTypeQuery : null;
}

async function searchPlacesOfKind(
  search: (query: PlaceSearchQuery) => Promise<PlaceSearchHit[]>,
  query: PlaceSearchQuery,
): Promise<RankedSearchHits> {
  const watchPlaces = await search(query);
  return { watchPlaces, organizers: [], artists: [], usedRpc: false, partial: false };
}

/** The backend searches of one query. */
export function buildGlobalSearchProviders({
  isCancelled,
  parsed,
  category,
}: {
  isCancelled: () => boolean;
  parsed: SceneSearchParsedQuery;
  category: SearchCategory | null;
}): GlobalSearchProviders {
  const allowExactPublicPlaceRecall =
    !parsed.policyBlocked &&
    (!category || category === 'venues') &&
    (parsed.intent === 'general' || parsed.intent === 'venue_search');
  return {
    isCancelled,
    searchRanked: (request) => {
      const query = { ...request, searchTerm: withoutRequestWords(request.searchTerm) };
      const search = findKindSearch(query.searchTerm);
      return search
        ? searchPlacesOfKind(search, query)
        : searchRankedDiscoveryByQuery({ ...query, allowExactPublicPlaceRecall });
    },
    searchEvents: searchWatchEventsByQuery,
    searchCandidates: searchCandidatePlacesByQuery,
    searchScenes: searchScenesByQuery,
    searchCuratedLists: async (query) => {
      const lists = await searchCuratedListsByQuery(query);
      if (!lists.ok) throw new Error(lists.error.message);
      return lists.data;
    },
  };
}
