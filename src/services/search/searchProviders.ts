import { uniqueBy } from '@/core/values/lists';
import { isKeyOf } from '@/core/values/read';
import { isBroadNightlifeVenueQuery } from '@/domain/search/intents/placeQueries';
import { readNamedPlace } from '@/domain/search/questions/namedPlace';
import { extractQuerySubject } from '@/domain/search/questions/readQuestion';
import { PLACE_KINDS, type PlaceKind, TOPICS } from '@/domain/search/questions/subjectWords';
import type { SceneSearchParsedQuery } from '@/domain/search/scene/parsedQuery';
import { writeWholePrices } from '@/domain/search/scene/parseSceneQuery';
import { isForAnyTeam, typesOfPlaceKinds } from '@/domain/search/scene/sceneIntentMatching';
import type { SearchCategory } from '@/domain/search/searchCategories';
import type { PlaceSearchHit, PlaceSearchQuery } from '@/domain/search/searchHits';
import { normalizeSearchText, withoutRequestWords } from '@/domain/search/searchText';
import { fetchCuratedListsByCity, searchCuratedListsByQuery } from '@/services/curated/curatedLists';

import { searchCandidatePlacesByQuery, searchScenesByQuery } from './entitySearch';
import { searchWatchEventsByQuery } from './eventSearch';
import { ASKS_FOR_LISTS, type GlobalSearchProviders, type RankedSearchHits } from './networkBundle';
import {
  searchPlacesByTypeQuery,
  searchPublishedFoodPlacesByQuery,
  searchPublishedNightlifePlacesByQuery,
  searchPublishedPlaceTypesByQuery,
} from './placeTypeSearch';
import { searchRankedDiscoveryByQuery } from './rankedSearch';

type PlaceSearch = (query: PlaceSearchQuery) => Promise<PlaceSearchHit[]>;

/** Returns a search for places of the kind that the query names, or null to search for the query's words instead. */
function findKindSearch(parsed: SceneSearchParsedQuery): PlaceSearch | null {
  const { culinary, placeType, placeKinds, residualText } = parsed;
  if (culinary?.festival) return null;
  if (culinary?.intent === 'food') return searchPublishedFoodPlacesByQuery;
  // For example, "coffee in Park Slope" searches for coffee.
  if (culinary || placeType)
    return (query) =>
      searchPlacesByTypeQuery({
        ...query,
        searchTerm: extractQuerySubject(readNamedPlace(query.searchTerm).others),
      });
  if (placeKinds.length > 0 && (!residualText || isForAnyTeam(parsed)))
    return (query) => searchPublishedPlaceTypesByQuery(query, typesOfPlaceKinds(placeKinds));
  return isBroadNightlifeVenueQuery(parsed.normalizedQuery) ? searchPublishedNightlifePlacesByQuery : null;
}

/** Returns the types of places that host only what the query names. For example, comedy clubs for "comedia". */
function findRelatedTypes({ subjects, schools = [], residualText }: SceneSearchParsedQuery): string[] {
  const kinds = Object.keys(PLACE_KINDS).filter((kind) => isKeyOf(PLACE_KINDS, kind));
  const related = kinds.filter((kind) => {
    const { about }: PlaceKind = PLACE_KINDS[kind];
    return schools.includes(kind) || (isKeyOf(TOPICS, about) && subjects.includes(about));
  });
  return residualText || related.length === 0 ? [] : typesOfPlaceKinds(related);
}

/**
 * Returns only the place's name from a query such as "that Driftwood bar in Williamsburg", because no name contains the
 * other words.
 */
function findHalfRememberedName(parsed: SceneSearchParsedQuery): string | null {
  const { residualText, normalizedQuery, policyBlocked, residualIsTeam } = parsed;
  return policyBlocked || residualIsTeam || residualText === normalizedQuery ? null : residualText;
}

const isEmpty = ({ watchPlaces, organizers, artists, partial }: RankedSearchHits) =>
  !partial && watchPlaces.length + organizers.length + artists.length === 0;

/** The query may also be the start of a name. For example, "Sobremesa" means dessert, but is also a supper club. */
async function searchPlacesOfKind(
  search: PlaceSearch,
  query: Parameters<typeof searchRankedDiscoveryByQuery>[0],
): Promise<RankedSearchHits> {
  const [watchPlaces, named] = await Promise.all([search(query), searchRankedDiscoveryByQuery(query)]);
  const word = normalizeSearchText(query.searchTerm);
  const isCalledSo = ({ name }: { name: string }) => `${normalizeSearchText(name)} `.startsWith(`${word} `);
  return {
    watchPlaces,
    organizers: named.organizers.filter(isCalledSo),
    artists: named.artists.filter(isCalledSo),
    usedRpc: false,
    partial: false,
  };
}

/** If no list matches "jazz guides", searches for "jazz". For "guides" alone, returns the city's lists. */
async function searchLists(query: Parameters<typeof searchCuratedListsByQuery>[0]) {
  const titled = await searchCuratedListsByQuery(query);
  const { searchTerm, cityKey } = query;
  if (!titled.ok || titled.data.length > 0 || !ASKS_FOR_LISTS.test(searchTerm)) return titled;
  const subject = extractQuerySubject(readNamedPlace(searchTerm.split(ASKS_FOR_LISTS).join(' ')).others);
  return subject
    ? searchCuratedListsByQuery({ ...query, searchTerm: subject })
    : fetchCuratedListsByCity(cityKey ?? '');
}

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
    searchRanked: async (request) => {
      const query = { ...request, searchTerm: writeWholePrices(withoutRequestWords(request.searchTerm)) };
      const search = findKindSearch(parsed);
      if (search) return searchPlacesOfKind(search, query);
      const types = findRelatedTypes(parsed);
      // If every word was understood, don't search for misspelled names.
      const named = { ...query, allowExactPublicPlaceRecall, allowMisspelt: parsed.residualText !== '' };
      const [ranked, related] = await Promise.all([
        searchRankedDiscoveryByQuery(named),
        types.length > 0 ? searchPublishedPlaceTypesByQuery(query, types) : [],
      ]);
      const searchTerm = isEmpty(ranked) && findHalfRememberedName(parsed);
      // Unless the query contains a kind of place, an unknown word is rarely a misspelled name.
      const allowMisspelt = parsed.placeKinds.length > 0;
      const found = searchTerm
        ? await searchRankedDiscoveryByQuery({ ...named, searchTerm, allowMisspelt })
        : ranked;
      return { ...found, watchPlaces: uniqueBy([...found.watchPlaces, ...related], ({ id }) => id) };
    },
    searchEvents: searchWatchEventsByQuery,
    searchCandidates: searchCandidatePlacesByQuery,
    searchScenes: searchScenesByQuery,
    searchCuratedLists: async (query) => {
      const lists = await searchLists(query);
      if (!lists.ok) throw new Error(lists.error.message);
      return lists.data;
    },
  };
}
