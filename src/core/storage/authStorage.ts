import { backendSettings } from '@config/backend';

import { mayHaveOtherTabs } from '@/platform/app/otherTabs';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';
import type { SecureStorage } from '@/platform/storage/secureStorage';

import { createKeyedQueue } from '../async/queue';
import {
  DamagedSecureItemError,
  deleteChunkedSecureItem,
  readChunkedSecureItem,
  writeChunkedSecureItem,
} from './chunkedSecureStorage';

// All storages from `createSupabaseAuthStorage` share this queue, because they use the same keys.
const queue = createKeyedQueue();

const removePlainCopy = (key: string) => keyValueStorage.removeItem(key).catch(() => undefined);

async function write(key: string, value: string): Promise<void> {
  try {
    await writeChunkedSecureItem(key, value);
  } catch (error) {
    if (!(error instanceof DamagedSecureItemError)) throw error;
    await deleteChunkedSecureItem(key);
    await writeChunkedSecureItem(key, value);
  }
  await removePlainCopy(key);
}

/**
 * Treats a damaged value as missing, because nothing can repair it and an error would block every later sign-in. On a
 * phone, this also deletes the value, because it may still contain tokens, for example if the app was closed during a
 * sign-out. In a browser, another tab may be replacing the value at this moment, so it isn't deleted. If the keychain is
 * only locked, this still throws.
 */
async function readUnlessDamaged(key: string): Promise<string | null> {
  try {
    return await readChunkedSecureItem(key);
  } catch (error) {
    if (!(error instanceof DamagedSecureItemError)) throw error;
    if (!mayHaveOtherTabs()) await deleteChunkedSecureItem(key);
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

/** The keys under which the client stores the session and the code verifier. */
export function resolveSupabaseAuthStorageKeyCandidates(): string[] {
  const projectRef = backendSettings.url ? new URL(backendSettings.url).hostname.split('.')[0] : '';
  return projectRef ? [`sb-${projectRef}-auth-token`, `sb-${projectRef}-auth-token-code-verifier`] : [];
}

/**
 * iOS keeps the keychain of a deleted app, but not the app's other data, such as the app lock. So if nothing else is
 * stored, the app was reinstalled, and the member starts signed out.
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

/**
 * The last code verifier that the client stored. If a request for a link gets no response, the client deletes the
 * stored verifier, but the e-mail with the link may still arrive.
 */
let latestCodeVerifier: string | null = null;
export const peekLatestCodeVerifier = () => latestCodeVerifier;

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
