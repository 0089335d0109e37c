import type { MemberOperation } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { trimToNull } from '@/core/text/trim';

import { beginCuratedWrite, ensureGone, toCuratedFailure } from './curatedWrite';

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

export async function addToCuratedList(listId: string, item: CuratedItem): Promise<BackendResult<null>> {
  const write = await beginCuratedWrite('addToCuratedList');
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
    return error ? toCuratedFailure(write.data, error) : createBackendSuccess(null);
  } catch (cause) {
    return fail.fromDatabase(cause);
  }
}

export async function saveCuratorNote(
  listId: string,
  item: CuratedItem,
  note: string,
): Promise<BackendResult<null>> {
  const write = await beginCuratedWrite('saveCuratorNote');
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
  return data?.length ? createBackendSuccess(null) : toCuratedFailure(write.data, error);
}

export async function removeFromCuratedList(listId: string, item: CuratedItem): Promise<BackendResult<null>> {
  const write = await beginCuratedWrite('removeFromCuratedList');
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
