import { keyValueStorage } from '@/platform/storage/keyValueStorage';

import { createKeyedQueue } from '../async/queue';
import { currentSessionOwnerId, isCurrentSessionOwner } from '../session/account';
import { parseJson, readRecord } from '../values/read';
import { type ParseContext, safeJsonParse } from './safeJsonParse';
import { readStoredJson } from './storedJson';

export type OwnedRecord<T> = { ownerId: string; data: T };

type OwnedRead<T, Fallback> = ParseContext & {
  key: string;
  fallback: Fallback;
  isData: (data: unknown) => data is T;
};

const queue = createKeyedQueue();

export async function readOwnedAsyncJson<T, Fallback = T>({
  key,
  fallback,
  isData,
  ...context
}: OwnedRead<T, Fallback>): Promise<T | Fallback> {
  const owner = currentSessionOwnerId();
  if (!owner) return fallback;

  const { ownerId, data } = readRecord(await readStoredJson(key, context));
  return isCurrentSessionOwner(owner) && ownerId === owner && isData(data) ? data : fallback;
}

/** Does nothing if the member is no longer signed in when the write starts. */
export async function writeOwnedAsyncJson(
  key: string,
  data: unknown,
  { expectedOwnerId }: { expectedOwnerId?: string | null } = {},
): Promise<void> {
  const ownerId = currentSessionOwnerId();
  if (!ownerId || (expectedOwnerId !== undefined && expectedOwnerId !== ownerId)) return;

  const text = JSON.stringify({ ownerId, data } satisfies OwnedRecord<unknown>);
  await queue.run(key, async () => {
    if (isCurrentSessionOwner(ownerId)) await keyValueStorage.setItem(key, text);
  });
}

export async function clearAllOwnedAsyncJson(ownerId: string | undefined): Promise<void> {
  if (!ownerId) return;

  const clear = async (key: string) => {
    const record = readRecord(parseJson(await keyValueStorage.getItem(key)));
    if (record.ownerId === ownerId && 'data' in record) await keyValueStorage.removeItem(key);
  };
  const keys = await keyValueStorage.getAllKeys();
  await Promise.all(keys.map((key) => queue.run(key, () => clear(key))));
}

export async function clearOwnedAsyncJson(
  key: string,
  options: { ownerId: string | null | undefined },
): Promise<void> {
  const owner = options.ownerId?.trim();
  if (!owner) return;

  await queue.run(key, async () => {
    const text = await keyValueStorage.getItem(key);
    if (!text) return;
    const { ownerId } = readRecord(
      safeJsonParse(text, null, { feature: 'owned_storage', source: 'clearOwnedAsyncJson' }),
    );
    if (!ownerId || ownerId === owner) await keyValueStorage.removeItem(key);
  });
}
