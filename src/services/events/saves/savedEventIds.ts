import { createInFlight } from '@/core/async/inFlight';
import { getSupabaseSafe } from '@/core/backend/client';
import { readWholeList } from '@/core/backend/wholeList';
import { captureAccount } from '@/core/session/account';
import { isUuid } from '@/core/text/uuid';

import { logEventSaveFailure } from './saveFailures';

const reads = createInFlight<ReadonlySet<string>>();

/** Throws after an error, so that callers can't mistake it for an empty list. */
export async function fetchSavedEventIdsForUser(userId: string): Promise<ReadonlySet<string>> {
  if (!isUuid(userId)) return new Set();
  const client = getSupabaseSafe();
  if (!client) throw new Error('event_save_hydrate_unavailable');
  const account = captureAccount();
  if (account.userId !== userId) throw new Error('event_save_account_changed');

  return reads.run(`${userId}:${account.generation}`, async () => {
    const { data, error } = await readWholeList((from, to) =>
      client.from('event_saves').select('event_id').eq('user_id', userId).order('event_id').range(from, to),
    );
    if (!account.isCurrent()) throw new Error('event_save_account_changed');
    if (error) {
      logEventSaveFailure('hydrate', userId, error);
      throw new Error('event_save_hydrate_failed');
    }
    if (!Array.isArray(data) || !data.every((row) => isUuid(row.event_id))) {
      throw new Error('event_save_hydrate_incomplete');
    }
    return new Set(data.map((row) => row.event_id));
  });
}
