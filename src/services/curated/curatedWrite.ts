import type { PostgrestError } from '@supabase/supabase-js';

import { beginWrite, type MemberOperation } from '@/core/backend/operation';
import { findRefusal } from '@/core/backend/refusals';
import { type BackendErrorResult, type BackendResult, createBackendSuccess } from '@/core/backend/result';

const REFUSALS = {
  publish_not_ready: 'curatedLists.publishNotReady',
  blocked_by_policy: 'outcomes.wordsRefused',
  list_is_full: 'curatedLists.listIsFull',
  too_many_lists: 'curatedLists.tooManyLists',
  event_not_listable: 'curatedLists.eventNotListable',
} as const;

type RowsAnswer = { data: readonly unknown[] | null; error: PostgrestError | null };

export const beginCuratedWrite = (action: string) =>
  beginWrite({ feature: 'curated', action, kind: 'create' });

export function toCuratedFailure(
  { fail }: MemberOperation,
  error: PostgrestError | null,
): BackendErrorResult {
  const refusal = findRefusal(REFUSALS, error);
  // No error means that the write matched no row: the row is gone, or the member may not change it.
  return error
    ? fail.fromDatabase(error, { userMessage: refusal?.[1] ?? 'curatedLists.updateFailed' })
    : fail.notFound('curated_list_missing', { userMessage: 'curatedLists.advanced.refreshFailed' });
}

/** Also succeeds if the rows were already deleted, because the response to an earlier attempt may have been lost. */
export async function ensureGone(
  operation: MemberOperation,
  remove: () => PromiseLike<RowsAnswer>,
  readLeft: () => PromiseLike<RowsAnswer>,
): Promise<BackendResult<null>> {
  let answer = await remove();
  if (answer.data?.length) return createBackendSuccess(null);
  if (!answer.error) answer = await readLeft();
  return answer.data?.length === 0 ? createBackendSuccess(null) : toCuratedFailure(operation, answer.error);
}
