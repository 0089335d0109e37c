import { getSupabaseSafe } from '@/core/backend/client';
import { foldText } from '@/core/text/fold';
import { resolveDiscoveryLocationScope } from '@/domain/geography/scope/discoveryLocationScope';
import { mergeGeneralVenueRows } from '@/domain/places/generalVenues';
import {
  buildSearchSceneRpcArgs,
  inspectSearchSceneRpcRows,
  type SearchSceneRow,
} from '@/domain/search/sceneSearchRpc';
import type {
  ArtistSearchHit,
  NamedEntitySearchHit,
  PlaceSearchHit,
  PlaceSearchQuery,
} from '@/domain/search/searchHits';

import { fetchApprovedGeneralVenueSearchRows, searchPublishedPlaceCardsByName } from './placeNameSearch';

export type RankedSearchQuery = PlaceSearchQuery & {
  limit: number;
  allowExactPublicPlaceRecall?: boolean;
  allowMisspelt?: boolean;
};

export type RankedDiscoverySearchResult = {
  watchPlaces: PlaceSearchHit[];
  organizers: NamedEntitySearchHit[];
  artists: ArtistSearchHit[];
  usedRpc: boolean;
  /** True if some results are missing because of an error. */
  partial: boolean;
};

type NameSearch = { searchTerm: string; cityKeys: string[]; limit: number };
type Recall = NameSearch & { exactName: boolean };

const STREET_ADDRESS = /^\d{1,6}\s+\S/;
const MIN_RECALL_LENGTH = 3;
/** The backend gives misspelled matches a lower score than this. */
const LOWEST_LITERAL_SCORE = 0.5;
const FAILED: RankedDiscoverySearchResult = {
  watchPlaces: [],
  organizers: [],
  artists: [],
  usedRpc: false,
  partial: true,
};

function mapRankedReceipt({
  rows,
  incomplete,
}: {
  rows: SearchSceneRow[];
  incomplete: boolean;
}): RankedDiscoverySearchResult {
  const ofType = (type: SearchSceneRow['resultType']) => rows.filter(({ resultType }) => resultType === type);
  const toEntity = ({ id, title, cityName }: SearchSceneRow) => ({
    id,
    name: title,
    cityName,
    avatarUrl: null,
  });
  return {
    watchPlaces: ofType('venue').map(({ id, title, cityName, lat, lng }) => ({
      id,
      name: title,
      cityName,
      lat,
      lng,
    })),
    organizers: ofType('organizer').map(toEntity),
    artists: ofType('artist').map((row) => ({ ...toEntity(row), entityType: 'artist', slug: null })),
    usedRpc: true,
    partial: incomplete || ofType('event').length > 0,
  };
}

const readGeneralVenues = (search: NameSearch) =>
  fetchApprovedGeneralVenueSearchRows(search).catch(() => null);

function withGeneralVenues(
  result: RankedDiscoverySearchResult,
  general: PlaceSearchHit[] | null,
  limit: number,
) {
  if (!general) return { ...result, partial: true };

  const watchPlaces = mergeGeneralVenueRows(result.watchPlaces, general, limit).map((place) => ({
    ...place,
    ...general.find(({ id }) => id === place.id),
  }));
  return { ...result, watchPlaces };
}

async function withEligibleExactPublicPlaceRecall(
  result: RankedDiscoverySearchResult,
  recall: Recall | null,
) {
  if (!recall || result.watchPlaces.length > 0) return result;
  const watchPlaces = await searchPublishedPlaceCardsByName(recall).catch(() => null);
  return watchPlaces ? { ...result, watchPlaces } : { ...result, partial: true };
}

async function recoverPublicVenueAfterRankedFailure(recall: Recall) {
  const [named, general] = await Promise.all([
    searchPublishedPlaceCardsByName(recall).catch(() => []),
    readGeneralVenues(recall),
  ]);
  const { watchPlaces } = withGeneralVenues({ ...FAILED, watchPlaces: named }, general, recall.limit);
  const term = foldText(recall.searchTerm);
  return {
    ...FAILED,
    watchPlaces: watchPlaces.filter(({ name }) => !recall.exactName || foldText(name) === term),
  };
}

export async function searchRankedDiscoveryByQuery(
  query: RankedSearchQuery,
): Promise<RankedDiscoverySearchResult> {
  const client = getSupabaseSafe();
  if (!client) return FAILED;

  const searchTerm = query.searchTerm.trim();
  const scope = resolveDiscoveryLocationScope({ cityKey: query.cityKey, cityName: query.city });
  const search = { searchTerm, cityKeys: scope.queryCityKeys, limit: query.limit };
  const recall =
    query.allowExactPublicPlaceRecall && scope.anchorCityKey && searchTerm.length >= MIN_RECALL_LENGTH
      ? { ...search, cityKeys: [scope.anchorCityKey], exactName: !STREET_ADDRESS.test(searchTerm) }
      : null;

  const [{ data, error }, general] = await Promise.all([
    client.rpc(
      'search_scene',
      buildSearchSceneRpcArgs({
        ...query,
        ...search,
        query: searchTerm,
        resultTypes: ['venue', 'artist', 'organizer'],
      }),
    ),
    readGeneralVenues(search),
  ]);
  if (error) return recall ? recoverPublicVenueAfterRankedFailure(recall) : FAILED;

  const { rows, incomplete } = inspectSearchSceneRpcRows(data);
  const literal = rows.filter(({ score }) => query.allowMisspelt !== false || score >= LOWEST_LITERAL_SCORE);
  const ranked = withGeneralVenues(mapRankedReceipt({ rows: literal, incomplete }), general, search.limit);
  return withEligibleExactPublicPlaceRecall(ranked, recall);
}
