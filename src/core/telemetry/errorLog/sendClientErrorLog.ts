/*
 * Delivers error reports to the client_error_logs table, and keeps those that fail in the stored
 * queue. A new report first triggers a flush of its owner's waiting reports, then is inserted, and
 * is queued if that fails. The module remembers for the whole run how many reports it accepted and
 * whether the table is missing.
 */
import { featureFlags } from '@config/featureFlags';

import { createInFlight } from '../../async/inFlight';
import { getSupabaseSafe, isSupabaseConfigured } from '../../backend/client';
import { connectivityMessageFromUnknown } from '../../backend/connectivity';
import { isMissingTableError } from '../../backend/databaseErrors';
import { resolveAuthSessionUserIdFromStore as currentOwner } from '../../session/account';
import { getAuthSession } from '../../session/sessionStore';
import { containsAny } from '../../text/words';
import { chunk } from '../../values/lists';
import type { RuntimeError } from '../runtimeError';
import { isDuplicateError } from './duplicateReports';
import { type ClientErrorLogRow, envelopeToPendingLog } from './errorLogRow';
import { appendToQueue, clearQueue, readQueue, removeFromQueue } from './storedQueue';

const BATCH_SIZE = 10;
const MAX_REPORTS_PER_RUN = 100;

const flushes = createInFlight<void>();
let isTableMissing = false;
let acceptedReports = 0;

export function isClientErrorLogsUnavailable(error: unknown): boolean {
  const message = connectivityMessageFromUnknown(error).toLowerCase();
  return (
    isMissingTableError(error) ||
    (message.includes('client_error_logs') &&
      containsAny(message, ['not found', 'could not find', 'schema cache']))
  );
}

function canSend(): boolean {
  return (
    featureFlags.enableCrashReporting &&
    isSupabaseConfigured() &&
    !isTableMissing &&
    getAuthSession().isHydrated
  );
}

async function insertRows(rows: ClientErrorLogRow[]): Promise<boolean> {
  const answer = await getSupabaseSafe()?.from('client_error_logs').insert(rows);
  if (answer?.error && isClientErrorLogsUnavailable(answer.error)) {
    // From here on canSend refuses everything until the app restarts, so the waiting rows of all
    // owners are useless.
    isTableMissing = true;
    await clearQueue();
  }
  // Without a client the answer is undefined, which counts as a failure.
  return answer?.error === null;
}

async function flushQueue(owner: string | null): Promise<void> {
  for (const batch of chunk(await readQueue(owner), BATCH_SIZE)) {
    // The account can change between batches, and a row may go out only while its owner is still
    // the current one.
    if (currentOwner() !== owner || !(await insertRows(batch))) return;
    await removeFromQueue(owner, batch);
  }
}

export async function flushQueueOnce(): Promise<void> {
  if (!canSend()) return;
  const owner = currentOwner();
  await flushes.run(owner ?? 'guest', () => flushQueue(owner)).catch(() => undefined);
}

export async function sendClientErrorLog(error: RuntimeError): Promise<void> {
  try {
    // isDuplicateError must come after canSend, because it records the error: a report refused by
    // canSend would otherwise block its own repeat.
    if (!canSend() || isDuplicateError(error) || acceptedReports >= MAX_REPORTS_PER_RUN) return;
    acceptedReports += 1;

    const owner = currentOwner();
    const row = envelopeToPendingLog(error, owner);
    // Signing in or out during the awaits changes the owner, so this is asked again before the
    // insert and before queueing.
    const isStillWanted = () => currentOwner() === owner && !isTableMissing;

    await flushQueueOnce();
    if (!isStillWanted()) return;
    const isStored = await insertRows([row]).catch(() => false);
    if (!isStored && isStillWanted()) await appendToQueue(row);
  } catch {
    // An error in the error log itself can't be reported anywhere.
  }
}
