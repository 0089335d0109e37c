import { isUniqueViolation } from '@/core/backend/databaseErrors';
import { createClientMutationId } from '@/core/backend/mutationId';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';
import { trimToNull } from '@/core/text/trim';
import { nowIso } from '@/core/time/instants';

import { beginCuratedWrite, ensureGone, toCuratedFailure } from './curatedWrite';

export type CuratedListDraft = {
  /** A retry must pass the id of the first attempt. */
  id?: string;
  curatorEntityId: string;
  title: string;
  description?: string;
  cityKey: string;
};

/** If an earlier attempt has already stored the list, updates it with the latest changes. */
export async function createCuratedList({
  id = createClientMutationId(),
  ...draft
}: CuratedListDraft): Promise<BackendResult<string>> {
  const write = await beginCuratedWrite('createCuratedList');
  if (!write.ok) return write;
  const { client } = write.data;
  const { data, error } = await withTransientRetry(() =>
    client
      .from('curated_lists')
      .insert({
        id,
        curator_entity_id: draft.curatorEntityId,
        title: draft.title.trim(),
        description: trimToNull(draft.description),
        city_key: draft.cityKey,
      })
      .select('id')
      .maybeSingle(),
  );
  if (isUniqueViolation(error)) return updateCuratedList(id, draft);
  return data ? createBackendSuccess(data.id) : toCuratedFailure(write.data, error);
}

export type CuratedListChange = {
  title?: string;
  description?: string | null;
  cityKey?: string;
  isPublished?: boolean;
};

/** The server replaces the time in `published_at` with its own. */
export async function updateCuratedList(
  listId: string,
  change: CuratedListChange,
): Promise<BackendResult<string>> {
  const write = await beginCuratedWrite('updateCuratedList');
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
  return data ? createBackendSuccess(data.id) : toCuratedFailure(write.data, error);
}

export async function deleteCuratedList(listId: string): Promise<BackendResult<null>> {
  const write = await beginCuratedWrite('deleteCuratedList');
  if (!write.ok) return write;
  const lists = () => write.data.client.from('curated_lists');
  return ensureGone(
    write.data,
    () => lists().delete().eq('id', listId).select('id'),
    () => lists().select('id').eq('id', listId),
  );
}
