import { uniqueBy } from '@/core/values/lists';
import { isKeyOf } from '@/core/values/read';
import { isBroadNightlifeVenueQuery } from '@/domain/search/intents/placeQueries';
import { readNamedPlace } from '@/domain/search/questions/namedPlace';
import { PLACE_KINDS, type PlaceKind, TOPICS } from '@/domain/search/questions/questionWords';
import { withoutFrame } from '@/domain/search/questions/readQuestion';
import type { SceneSearchParsedQuery } from '@/domain/search/scene/parsedQuery';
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

/** A query for a kind of place is answered by the places of that kind, not by those whose name holds the word. */
function findKindSearch(parsed: SceneSearchParsedQuery): PlaceSearch | null {
  const { culinary, placeType, placeKinds, residualText } = parsed;
  if (culinary?.festival) return null;
  if (culinary?.intent === 'food') return searchPublishedFoodPlacesByQuery;
  // "Coffee in Park Slope" asks for coffee.
  if (culinary || placeType)
    return (query) =>
      searchPlacesByTypeQuery({
        ...query,
        searchTerm: withoutFrame(readNamedPlace(query.searchTerm).others),
      });
  if (isBroadNightlifeVenueQuery(parsed.normalizedQuery)) return searchPublishedNightlifePlacesByQuery;
  if ((residualText && !isForAnyTeam(parsed)) || placeKinds.length === 0) return null;
  return (query) => searchPublishedPlaceTypesByQuery(query, typesOfPlaceKinds(placeKinds));
}

/** Where there is nothing but such events: a comedy club for "comedia". */
function findRelatedTypes({ subjects, schools = [], residualText }: SceneSearchParsedQuery): string[] {
  const kinds = Object.keys(PLACE_KINDS).filter((kind) => isKeyOf(PLACE_KINDS, kind));
  const related = kinds.filter((kind) => {
    const { about }: PlaceKind = PLACE_KINDS[kind];
    return schools.includes(kind) || (isKeyOf(TOPICS, about) && subjects.includes(about));
  });
  return residualText || related.length === 0 ? [] : typesOfPlaceKinds(related);
}

/** What "that Driftwood bar in Williamsburg" calls the place. No name holds the other words. */
function findHalfRememberedName(parsed: SceneSearchParsedQuery): string | null {
  const { residualText, normalizedQuery, policyBlocked, residualIsTeam } = parsed;
  return policyBlocked || residualIsTeam || residualText === normalizedQuery ? null : residualText;
}

const isEmpty = ({ watchPlaces, organizers, artists, partial }: RankedSearchHits) =>
  !partial && watchPlaces.length + organizers.length + artists.length === 0;

/** The word for a kind of place may also begin a name: "Sobremesa" is dessert in one language, and a supper club. */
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

/** "Jazz guides" also asks for lists with jazz in their titles, and "guides" for any of the city's. */
async function searchLists(query: Parameters<typeof searchCuratedListsByQuery>[0]) {
  const titled = await searchCuratedListsByQuery(query);
  const { searchTerm, cityKey } = query;
  if (!titled.ok || titled.data.length > 0 || !ASKS_FOR_LISTS.test(searchTerm)) return titled;
  const subject = withoutFrame(readNamedPlace(searchTerm.split(ASKS_FOR_LISTS).join(' ')).others);
  return subject
    ? searchCuratedListsByQuery({ ...query, searchTerm: subject })
    : fetchCuratedListsByCity(cityKey ?? '');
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
    searchRanked: async (request) => {
      const query = { ...request, searchTerm: withoutRequestWords(request.searchTerm) };
      const search = findKindSearch(parsed);
      if (search) return searchPlacesOfKind(search, query);
      const types = findRelatedTypes(parsed);
      // A word that is understood is no misspelt name.
      const named = { ...query, allowExactPublicPlaceRecall, allowMisspelt: parsed.residualText !== '' };
      const [ranked, related] = await Promise.all([
        searchRankedDiscoveryByQuery(named),
        types.length > 0 ? searchPublishedPlaceTypesByQuery(query, types) : [],
      ]);
      const searchTerm = isEmpty(ranked) && findHalfRememberedName(parsed);
      // Without a kind of place, an unknown word is seldom a misspelt name.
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
