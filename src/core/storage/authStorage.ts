import { backendSettings } from '@config/backend';

import { keyValueStorage } from '@/platform/storage/keyValueStorage';
import type { SecureStorage } from '@/platform/storage/secureStorage';

import { createKeyedQueue } from '../async/queue';
import {
  DamagedSecureItemError,
  deleteChunkedSecureItem,
  readChunkedSecureItem,
  writeChunkedSecureItem,
} from './chunkedSecureStorage';

// Shared by every adapter, since they share the keys.
const queue = createKeyedQueue();

const removePlainCopy = (key: string) => keyValueStorage.removeItem(key).catch(() => undefined);

async function write(key: string, value: string): Promise<void> {
  await writeChunkedSecureItem(key, value);
  await removePlainCopy(key);
}

/** Damage never heals, and would refuse every later sign-in too. A keychain that is only locked still fails. */
async function readUnlessDamaged(key: string): Promise<string | null> {
  try {
    return await readChunkedSecureItem(key);
  } catch (error) {
    if (!(error instanceof DamagedSecureItemError)) throw error;
    await deleteChunkedSecureItem(key);
    return null;
  }
}

async function read(key: string): Promise<string | null> {
  const value = await readUnlessDamaged(key);
  if (value) return value;

  // The first versions of the app kept the session unencrypted.
  const plainCopy = await keyValueStorage.getItem(key);
  if (!plainCopy) return null;
  await write(key, plainCopy).catch(() => undefined);
  return plainCopy;
}

async function remove(key: string): Promise<void> {
  await deleteChunkedSecureItem(key);
  await removePlainCopy(key);
}

/** The client's keys for the session and the code verifier; none in a build without a backend. */
export function resolveSupabaseAuthStorageKeyCandidates(): string[] {
  const projectRef = backendSettings.url ? new URL(backendSettings.url).hostname.split('.')[0] : '';
  return projectRef ? [`sb-${projectRef}-auth-token`, `sb-${projectRef}-auth-token-code-verifier`] : [];
}

/**
 * An iPhone keeps the keychain of an app that was deleted, but not the app's lock. So whoever installs the app again, and
 * with it has nothing else stored, begins signed out.
 */
async function forgetEarlierInstallation(): Promise<void> {
  if ((await keyValueStorage.getAllKeys()).length > 0) return;
  await Promise.all(resolveSupabaseAuthStorageKeyCandidates().map(deleteChunkedSecureItem));
}

let start: Promise<void> | undefined;

function run<T>(key: string, work: () => Promise<T>): Promise<T> {
  start ??= forgetEarlierInstallation().catch(() => undefined);
  const ready = start;
  return queue.run(key, () => ready.then(work));
}

/** The secret of the latest request for a mail, which the client drops when no answer comes. */
let latestCodeVerifier: string | null = null;
export const peekLatestCodeVerifier = () => latestCodeVerifier;

/** Where the backend client keeps its session and its sign-in code verifier. */
export function createSupabaseAuthStorage(): SecureStorage {
  return {
    getItem: (key) => run(key, () => read(key)),
    setItem(key, value) {
      if (key === resolveSupabaseAuthStorageKeyCandidates()[1]) latestCodeVerifier = value;
      return run(key, () => write(key, value));
    },
    removeItem: (key) => run(key, () => remove(key)),
  };
}
