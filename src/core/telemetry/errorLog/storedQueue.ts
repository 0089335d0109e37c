import { keyValueStorage } from '@/platform/storage/keyValueStorage';

import { createQueue } from '../../async/queue';
import { isRecord, parseJson, readArray } from '../../values/read';
import { type ClientErrorLogRow, sanitizeQueuedLog } from './errorLogRow';

/** Reports that couldn't be sent. Several owners share the list, but each sends only their own rows. */
const QUEUE_KEY = '@oravine/client_error_log_queue_v1';
const MAX_ROWS_PER_OWNER = 50;
const MAX_ROWS = 150;

type Owner = ClientErrorLogRow['user_id'];

const enqueue = createQueue();

async function readAllRows(): Promise<ClientErrorLogRow[]> {
  // Don't report a corrupt queue, because the report would be added to that queue.
  const stored = parseJson(await keyValueStorage.getItem(QUEUE_KEY).catch(() => null));
  return readArray(stored)
    .filter(isRecord)
    .filter((row) => typeof row.message === 'string' && isRecord(row.device_info))
    .filter((row) => row.user_id === null || typeof row.user_id === 'string')
    .map(sanitizeQueuedLog);
}

export function readQueue(owner: Owner): Promise<ClientErrorLogRow[]> {
  return enqueue(async () => {
    const rows = await readAllRows();
    return rows.filter((row) => row.user_id === owner);
  });
}

function rewriteQueue(
  owner: Owner,
  change: (rows: ClientErrorLogRow[]) => ClientErrorLogRow[],
): Promise<void> {
  return enqueue(async () => {
    const stored = await readAllRows();
    const others = stored.filter((row) => row.user_id !== owner);
    const own = change(stored.filter((row) => row.user_id === owner)).slice(-MAX_ROWS_PER_OWNER);
    const rows = [...others, ...own].slice(-MAX_ROWS);

    if (rows.length > 0) await keyValueStorage.setItem(QUEUE_KEY, JSON.stringify(rows));
    else await keyValueStorage.removeItem(QUEUE_KEY);
  });
}

export function appendToQueue(row: ClientErrorLogRow): Promise<void> {
  return rewriteQueue(row.user_id, (rows) => [...rows, row]);
}

// Leave out the time, because a damaged time gets a new value at every reading.
const identify = (row: ClientErrorLogRow) => JSON.stringify({ ...row, created_at: undefined });

/** Removes the rows that were sent, and keeps those that were added in the meantime. */
export function removeFromQueue(owner: Owner, sent: ClientErrorLogRow[]): Promise<void> {
  const remaining = sent.map(identify);
  return rewriteQueue(owner, (rows) =>
    rows.filter((row) => {
      const index = remaining.indexOf(identify(row));
      if (index !== -1) remaining.splice(index, 1);
      return index === -1;
    }),
  );
}

export function clearQueue(): Promise<void> {
  return enqueue(() => keyValueStorage.removeItem(QUEUE_KEY));
}
