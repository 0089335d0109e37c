import type { PostgrestError } from '@supabase/supabase-js';

import { isUniqueViolation } from '@/core/backend/databaseErrors';
import { beginWrite, type MemberOperation } from '@/core/backend/operation';
import { findRefusal } from '@/core/backend/refusals';
import { type BackendErrorResult, type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { trimToNull } from '@/core/text/trim';
import { nowIso } from '@/core/time/instants';

const REFUSALS = {
  publish_not_ready: 'curatedLists.publishNotReady',
  blocked_by_policy: 'outcomes.wordsRefused',
  list_is_full: 'curatedLists.listIsFull',
  too_many_lists: 'curatedLists.tooManyLists',
  event_not_listable: 'curatedLists.eventNotListable',
} as const;

type RowsAnswer = { data: readonly unknown[] | null; error: PostgrestError | null };

const begin = (action: string) => beginWrite({ feature: 'curated', action, kind: 'create' });

function toFailure({ fail }: MemberOperation, error: PostgrestError | null): BackendErrorResult {
  const refusal = findRefusal(REFUSALS, error);
  // Without an error, the row rules kept the write from reaching anything.
  return error
    ? fail.fromDatabase(error, { userMessage: refusal?.[1] ?? 'curatedLists.updateFailed' })
    : fail.notFound('curated_list_missing', { userMessage: 'curatedLists.advanced.refreshFailed' });
}

export type CuratedListDraft = {
  /** A retry passes the id of its first attempt. */
  id?: string;
  curatorEntityId: string;
  title: string;
  description?: string;
  cityKey: string;
};

/** Makes a draft and answers its id. A list that an earlier attempt stored takes over what was changed since. */
export async function createCuratedList(draft: CuratedListDraft): Promise<BackendResult<string>> {
  const write = await begin('createCuratedList');
  if (!write.ok) return write;
  const { client } = write.data;
  const { data, error } = await client
    .from('curated_lists')
    .insert({
      id: draft.id,
      curator_entity_id: draft.curatorEntityId,
      title: draft.title.trim(),
      description: trimToNull(draft.description),
      city_key: draft.cityKey,
    })
    .select('id')
    .maybeSingle();
  if (draft.id && isUniqueViolation(error)) return updateCuratedList(draft.id, draft);
  return data ? createBackendSuccess(data.id) : toFailure(write.data, error);
}

export type CuratedListChange = {
  title?: string;
  description?: string | null;
  cityKey?: string;
  isPublished?: boolean;
};

/** Changes only what is given, so that saving a text never publishes. The server sets the time of publication. */
export async function updateCuratedList(
  listId: string,
  change: CuratedListChange,
): Promise<BackendResult<string>> {
  const write = await begin('updateCuratedList');
  if (!write.ok) return write;
  const { data, error } = await write.data.client
    .from('curated_lists')
    .update({
      title: change.title?.trim(),
      description: change.description === undefined ? undefined : trimToNull(change.description),
      city_key: change.cityKey,
      published_at: change.isPublished === undefined ? undefined : change.isPublished ? nowIso() : null,
    })
    .eq('id', listId)
    .select('id')
    .maybeSingle();
  return data ? createBackendSuccess(data.id) : toFailure(write.data, error);
}

/** Deletes rows, and counts those as deleted that were gone already: the answer to an earlier attempt may have been lost. */
async function ensureGone(
  operation: MemberOperation,
  remove: () => PromiseLike<RowsAnswer>,
  readLeft: () => PromiseLike<RowsAnswer>,
): Promise<BackendResult<null>> {
  let answer = await remove();
  if (answer.data?.length) return createBackendSuccess(null);
  if (!answer.error) answer = await readLeft();
  return answer.data?.length === 0 ? createBackendSuccess(null) : toFailure(operation, answer.error);
}

export async function deleteCuratedList(listId: string): Promise<BackendResult<null>> {
  const write = await begin('deleteCuratedList');
  if (!write.ok) return write;
  const lists = () => write.data.client.from('curated_lists');
  return ensureGone(
    write.data,
    () => lists().delete().eq('id', listId).select('id'),
    () => lists().select('id').eq('id', listId),
  );
}

// Items ---------------------------------------------------------------------------------------

/** What a list holds: events in one table, places in another. */
export type CuratedItem = { kind: 'event' | 'place'; id: string };

async function readNextPosition(
  { client }: MemberOperation,
  kind: CuratedItem['kind'],
  listId: string,
): Promise<number> {
  const { data } = await client
    .from(kind === 'event' ? 'curated_list_items' : 'curated_list_venue_items')
    .select('position')
    .eq('list_id', listId)
    .order('position', { ascending: false })
    .limit(1)
    .maybeSingle()
    .throwOnError();
  return (data?.position ?? -1) + 1;
}

/** Puts an item at the end. One that the list holds already stays where it is, with its note. */
export async function addToCuratedList(listId: string, item: CuratedItem): Promise<BackendResult<null>> {
  const write = await begin('addToCuratedList');
  if (!write.ok) return write;
  const { client, fail } = write.data;
  try {
    const position = await readNextPosition(write.data, item.kind, listId);
    const options = { ignoreDuplicates: true };
    const { error } = await (item.kind === 'event'
      ? client
          .from('curated_list_items')
          .upsert(
            { list_id: listId, event_id: item.id, position },
            { ...options, onConflict: 'list_id,event_id' },
          )
      : client
          .from('curated_list_venue_items')
          .upsert(
            { list_id: listId, watch_place_id: item.id, position },
            { ...options, onConflict: 'list_id,watch_place_id' },
          ));
    return error ? toFailure(write.data, error) : createBackendSuccess(null);
  } catch (cause) {
    return fail.fromDatabase(cause);
  }
}

export async function saveCuratorNote(
  listId: string,
  item: CuratedItem,
  note: string,
): Promise<BackendResult<null>> {
  const write = await begin('saveCuratorNote');
  if (!write.ok) return write;
  const { client } = write.data;
  const change = { curator_note: trimToNull(note) };
  const { data, error } = await (item.kind === 'event'
    ? client
        .from('curated_list_items')
        .update(change)
        .match({ list_id: listId, event_id: item.id })
        .select('list_id')
    : client
        .from('curated_list_venue_items')
        .update(change)
        .match({ list_id: listId, watch_place_id: item.id })
        .select('list_id'));
  return data?.length ? createBackendSuccess(null) : toFailure(write.data, error);
}

export async function removeFromCuratedList(listId: string, item: CuratedItem): Promise<BackendResult<null>> {
  const write = await begin('removeFromCuratedList');
  if (!write.ok) return write;
  const { client } = write.data;
  if (item.kind === 'event') {
    const row = { list_id: listId, event_id: item.id };
    return ensureGone(
      write.data,
      () => client.from('curated_list_items').delete().match(row).select('list_id'),
      () => client.from('curated_list_items').select('list_id').match(row),
    );
  }
  const row = { list_id: listId, watch_place_id: item.id };
  return ensureGone(
    write.data,
    () => client.from('curated_list_venue_items').delete().match(row).select('list_id'),
    () => client.from('curated_list_venue_items').select('list_id').match(row),
  );
}
