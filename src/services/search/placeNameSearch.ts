import { anyColumnContains, escapeLikePattern } from '@/core/backend/filters';
import { foldText } from '@/core/text/fold';
import { clamp } from '@/core/values/numbers';
import { mergeGeneralVenueRows, universalVenueDiscoveryEnabled } from '@/domain/places/generalVenues';
import {
  type PlaceSearchHit,
  type PlaceSearchQuery,
  sortPublishedPlacesByDiscoveryDistance,
} from '@/domain/search/searchHits';

import { readPlaceSearchHits, resolveSearchCityKeys } from './placeSearchRows';

type NameSearch = { searchTerm: string; cityKeys: readonly string[]; limit: number };

const LABEL = 'published_place_name_search';
const NAME_COLUMNS = ['name', 'address_display'];
const MIN_TERM_LENGTH = 2;
const MAX_TERM_LENGTH = 120;
const MAX_HITS = 40;

export async function searchPublishedPlaceCardsByName(
  search: NameSearch & { exactName?: boolean },
): Promise<PlaceSearchHit[]> {
  const term = search.searchTerm.trim();
  if (term.length < MIN_TERM_LENGTH) return [];

  const hits = await readPlaceSearchHits({
    label: LABEL,
    source: 'public_place_cards',
    cityKeys: search.cityKeys,
    limit: clamp(search.limit, 1, MAX_HITS),
    narrow: (query) =>
      search.exactName
        ? query.ilike('name', escapeLikePattern(term))
        : query.or(anyColumnContains(NAME_COLUMNS, term)),
  });
  return search.exactName ? hits.filter(({ name }) => foldText(name) === foldText(term)) : hits;
}

export async function fetchApprovedGeneralVenueSearchRows(search: NameSearch): Promise<PlaceSearchHit[]> {
  const term = search.searchTerm.trim().slice(0, MAX_TERM_LENGTH);
  if (!universalVenueDiscoveryEnabled() || term.length < MIN_TERM_LENGTH) return [];

  return readPlaceSearchHits({
    label: 'approved_general_venue_search',
    source: 'public_verified_venue_cards',
    cityKeys: search.cityKeys,
    limit: clamp(search.limit, 1, MAX_HITS),
    narrow: (query) => query.or(anyColumnContains(NAME_COLUMNS, term)),
  });
}

export async function searchWatchPlacesByQuery(query: PlaceSearchQuery): Promise<PlaceSearchHit[]> {
  const { searchTerm, lat, lng } = query;
  if (searchTerm.trim().length < MIN_TERM_LENGTH) return [];

  const wanted = clamp(query.limit ?? 12, 1, MAX_HITS);
  const search = {
    searchTerm,
    cityKeys: resolveSearchCityKeys(LABEL, query),
    limit: Math.min(wanted * 4, MAX_HITS),
  };
  const [cards, general] = await Promise.all([
    searchPublishedPlaceCardsByName(search),
    fetchApprovedGeneralVenueSearchRows(search),
  ]);
  const merged = mergeGeneralVenueRows(cards, general, search.limit);
  return sortPublishedPlacesByDiscoveryDistance(merged, lat, lng).slice(0, wanted);
}
