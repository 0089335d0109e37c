import type { BackendClient } from '@/core/backend/client';
import type { Tables } from '@/core/backend/database.generated';
import { containsPattern } from '@/core/backend/filters';
import { beginRead, type Operation } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess, mapBackendResult } from '@/core/backend/result';
import { trimToNull } from '@/core/text/trim';
import { nowIso } from '@/core/time/instants';
import { unique } from '@/core/values/lists';
import { clamp } from '@/core/values/numbers';
import { cityKeysForCuratedListDiscovery } from '@/domain/curated/curatedCityKeys';
import type { CuratedList } from '@/domain/curated/curatedList';
import { isCuratedListUnderEditorialReview } from '@/domain/curated/editorialHolds';
import { dedupeCuratedListsForDiscovery } from '@/domain/curated/importBatchLists';
import { rankCuratedListsForDiscovery } from '@/domain/curated/listRanking';
import { publicCuratedListDescription } from '@/domain/curated/listTexts';

/** Enough for all current lists of a metro area. */
const MAX_CITY_LISTS = 500;
const MAX_LISTS_BY_ID = 120;
const MAX_SEARCH_HITS = 12;

const label = (action: string) => ({ feature: 'curated', action });

const selectLists = (client: BackendClient) =>
  client
    .from('curated_list_cards')
    .select(
      'id, title, description, city_key, cover_image_url, source_url, published_at, is_hidden, curator_entity_id, curator_name, curator_entity_type, curator_claimed_by_user_id, item_count',
    );

function mapListRow(row: Omit<Tables<'curated_list_cards'>, 'holds_items'>): CuratedList[] {
  // The generated type allows null for every column of a view, so check the required ones.
  if (!row.id || !row.title || !row.curator_entity_id) return [];
  return [
    {
      id: row.id,
      title: row.title,
      description: row.description,
      cityKey: row.city_key,
      coverImageUrl: row.cover_image_url,
      sourceUrl: row.source_url,
      publishedAt: row.published_at,
      isHidden: row.is_hidden ?? false,
      curatorEntityId: row.curator_entity_id,
      curatorName: row.curator_name,
      curatorEntityType: row.curator_entity_type ?? 'organization',
      curatorClaimedByUserId: row.curator_claimed_by_user_id,
      itemCount: row.item_count ?? 0,
    },
  ];
}

/** Explicitly excludes hidden lists, because curators could read their own. */
const selectUsableLists = (client: BackendClient) =>
  selectLists(client).lte('published_at', nowIso()).is('holds_items', true).is('is_hidden', false);

const toShownList = (list: CuratedList): CuratedList => ({
  ...list,
  description: publicCuratedListDescription(list.description),
});

async function readLists(
  { client, fail }: Operation,
  select: (client: BackendClient) => ReturnType<typeof selectLists>,
): Promise<BackendResult<CuratedList[]>> {
  const { data, error } = await select(client);
  if (error) return fail.fromDatabase(error);
  const lists = data.flatMap(mapListRow).filter(({ id }) => !isCuratedListUnderEditorialReview(id));
  return createBackendSuccess(lists.map(toShownList));
}

async function readCityLists(action: string, cityKeys: string[]): Promise<BackendResult<CuratedList[]>> {
  if (cityKeys.length === 0) return createBackendSuccess([]);
  const read = beginRead(label(action));
  if (!read.ok) return read;
  const lists = await readLists(read.data, (client) =>
    selectUsableLists(client)
      .in('city_key', cityKeys)
      .order('published_at', { ascending: false })
      .order('id')
      .limit(MAX_CITY_LISTS),
  );
  return mapBackendResult(lists, dedupeCuratedListsForDiscovery);
}

export async function fetchCuratedListsByCity(cityKey: string): Promise<BackendResult<CuratedList[]>> {
  const lists = await readCityLists('fetchCuratedListsByCity', cityKeysForCuratedListDiscovery(cityKey));
  return mapBackendResult(lists, (all) => rankCuratedListsForDiscovery(all, { cityKey }));
}

export async function fetchEligibleCuratedListsByExactCityKeys(
  cityKeys: readonly string[],
): Promise<BackendResult<CuratedList[]>> {
  const keys = unique(cityKeys.map((key) => key.trim().toLowerCase()).filter(Boolean));
  const lists = await readCityLists('fetchEligibleCuratedListsByExactCityKeys', keys);
  return mapBackendResult(lists, (all) => [...all].sort((a, b) => a.title.localeCompare(b.title)));
}

export async function fetchEligibleCuratedListsByIds(
  cityKey: string,
  listIds: readonly string[],
): Promise<BackendResult<CuratedList[]>> {
  const cityKeys = cityKeysForCuratedListDiscovery(cityKey);
  const ids = unique(listIds.filter(Boolean)).slice(0, MAX_LISTS_BY_ID);
  if (cityKeys.length === 0 || ids.length === 0) return createBackendSuccess([]);
  const read = beginRead(label('fetchEligibleCuratedListsByIds'));
  if (!read.ok) return read;
  const lists = await readLists(read.data, (client) =>
    selectUsableLists(client).in('id', ids).in('city_key', cityKeys),
  );
  return mapBackendResult(lists, dedupeCuratedListsForDiscovery);
}

export async function searchCuratedListsByQuery({
  searchTerm,
  cityKey,
  limit = 6,
}: {
  searchTerm: string;
  cityKey?: string | null;
  limit?: number;
}): Promise<BackendResult<CuratedList[]>> {
  const term = trimToNull(searchTerm);
  if (!term) return createBackendSuccess([]);
  const read = beginRead(label('searchCuratedListsByQuery'));
  if (!read.ok) return read;
  const cityKeys = cityKeysForCuratedListDiscovery(cityKey);
  return readLists(read.data, (client) => {
    const hits = selectUsableLists(client)
      .ilike('title', containsPattern(term))
      .order('published_at', { ascending: false })
      .limit(clamp(limit, 1, MAX_SEARCH_HITS));
    return cityKeys.length > 0 ? hits.in('city_key', cityKeys) : hits;
  });
}

export async function fetchCuratedListsForEntity(
  entityId: string,
  { publishedOnly = false, includeEmptyPublished = false } = {},
): Promise<BackendResult<CuratedList[]>> {
  const read = beginRead(label('fetchCuratedListsForEntity'));
  if (!read.ok) return read;
  const { client, fail } = read.data;
  const lists = selectLists(client)
    .eq('curator_entity_id', entityId)
    .order('published_at', { ascending: false, nullsFirst: false })
    .order('id');
  const { data, error } = await (publishedOnly ? lists.not('published_at', 'is', null) : lists);
  if (error) return fail.fromDatabase(error);
  return createBackendSuccess(
    data
      .flatMap(mapListRow)
      .map(toShownList)
      .filter((list) => includeEmptyPublished || !list.publishedAt || list.itemCount > 0),
  );
}

/** Only its curator can load a draft or a hidden list. */
export async function fetchCuratedListById(listId: string): Promise<BackendResult<CuratedList | null>> {
  const read = beginRead(label('fetchCuratedListById'));
  if (!read.ok) return read;
  const { client, fail } = read.data;
  const { data, error } = await selectLists(client).eq('id', listId).limit(1);
  return error ? fail.fromDatabase(error) : createBackendSuccess(data.flatMap(mapListRow)[0] ?? null);
}
