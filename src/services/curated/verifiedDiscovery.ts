/*
 * Serves a city's verified curated lists page by page. A query over approved metadata picks the
 * list ids and sets the borders of the page; a second read loads the lists, and both are joined by
 * id. Lists can drop out after the first query, so the cursor follows the metadata rows and not
 * the lists returned. The sort by mode works within one page, while the pages themselves advance
 * by list id.
 */
import { beginRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { cityKeysForVerifiedCuratedDiscovery } from '@/domain/curated/neighborhoodEvidence';
import {
  type DiscoveryBrowseMode,
  sortVerifiedCollections,
  toCollectionTag,
  type VerifiedCuratedCollection,
} from '@/domain/curated/verifiedCollections';
import { resolveBackendCityKey } from '@/domain/geography/backendCityKeys';
import { getSupportedCity } from '@/domain/geography/supportedCities';

import { fetchEligibleCuratedListsByIds } from './curatedLists';

const PAGE_SIZE = 16;
/** Collections with a shorter description are left out, because readers couldn't tell what they contain. */
const MIN_DESCRIPTION_LENGTH = 40;

export type VerifiedDiscoveryQuery = {
  cityKey: string;
  mode: DiscoveryBrowseMode;
  genre?: string | null;
  mood?: string | null;
  /** The member's interests. The "For you" mode sorts the lists by them. */
  labels?: readonly string[];
};

export type VerifiedDiscoveryPage = {
  lists: VerifiedCuratedCollection[];
  /** The start of the next page. Even an empty page can have a next page. */
  nextCursor: string | null;
};

const NOTHING: VerifiedDiscoveryPage = { lists: [], nextCursor: null };

export async function fetchVerifiedCuratedDiscoveryPage(
  { cityKey, mode, genre, mood, labels = [] }: VerifiedDiscoveryQuery,
  cursor: string | null = null,
): Promise<BackendResult<VerifiedDiscoveryPage>> {
  // The key is tried as given first, then in its resolved backend form.
  const city = getSupportedCity(cityKey) ?? getSupportedCity(resolveBackendCityKey(cityKey));
  const cityKeys = cityKeysForVerifiedCuratedDiscovery(cityKey);
  const genreTag = genre ? toCollectionTag(genre) : null;
  const moodTag = mood ? toCollectionTag(mood) : null;
  // A query that can't match anything ends here as an empty success, without a read. The genres
  // mode needs a genre, because its filter below is built from the tag.
  if (!city || cityKeys.length === 0 || (mode === 'genres' && !genreTag))
    return createBackendSuccess(NOTHING);

  const read = beginRead({ feature: 'curated', action: 'fetchVerifiedCuratedDiscoveryPage' });
  if (!read.ok) return read;
  const { client, fail } = read.data;
  // The inner join selects no list columns; it is there so that the filters on the list remove
  // metadata rows. One row more than a page is requested, to learn whether another page follows.
  let query = client
    .from('curated_list_discovery_metadata')
    .select('list_id, publisher_type, category_tags, genre_tags, vibe_tags, list:curated_lists!inner()')
    .match({ editorial_status: 'approved', country_code: city.country.toUpperCase() })
    .in('list.city_key', cityKeys)
    .not('list.published_at', 'is', null)
    .order('list_id')
    .limit(PAGE_SIZE + 1);
  // The ids are read in ascending order, so the next page starts strictly after the last id of the
  // previous one.
  if (cursor) query = query.gt('list_id', cursor);
  if (mode === 'community') query = query.eq('publisher_type', 'community');
  if (mode === 'oravine_picks') query = query.eq('publisher_type', 'oravine');
  // In the other modes the mood removes nothing and is just handed to the sort.
  if (mode === 'for_you' && moodTag) query = query.contains('vibe_tags', [moodTag]);
  if (mode === 'genres') query = query.or(`genre_tags.cs.{${genreTag}},category_tags.cs.{${genreTag}}`);
  const { data, error } = await query;
  if (error) return fail.fromDatabase(error);

  const rows = data.slice(0, PAGE_SIZE);
  const lists = await fetchEligibleCuratedListsByIds(
    cityKey,
    rows.map(({ list_id }) => list_id),
  );
  if (!lists.ok) return lists;
  // A metadata row whose list didn't come back as eligible vanishes here. A list without a
  // description counts as having length 0 and is dropped too.
  const collections = lists.data.flatMap((list): VerifiedCuratedCollection[] => {
    const row = rows.find(({ list_id }) => list_id === list.id);
    if (!row || (list.description ?? '').length < MIN_DESCRIPTION_LENGTH) return [];
    return [
      {
        ...list,
        publisherType: row.publisher_type === 'oravine' ? 'oravine' : 'community',
        categoryTags: row.category_tags,
        genreTags: row.genre_tags,
        vibeTags: row.vibe_tags,
      },
    ];
  });
  // With 17 rows read, 16 belong to the page and the cursor is the sixteenth id, even if that list
  // was dropped above. With 16 rows or fewer there is no next page.
  return createBackendSuccess({
    lists: sortVerifiedCollections(collections, mode, labels, mood),
    nextCursor: data.length > PAGE_SIZE ? (rows.at(-1)?.list_id ?? null) : null,
  });
}
