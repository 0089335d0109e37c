import { AUTH_SESSION_STORAGE_KEY } from '@/core/session/backendSession';
import {
  createSupabaseAuthStorage,
  resolveSupabaseAuthStorageKeyCandidates,
} from '@/core/storage/authStorage';
import { unique } from '@/core/values/lists';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';

import { clearAuthIntentFlags } from './authIntent';
import { clearBiometricUnlockState } from './biometrics/biometricSettings';
import { clearMailAddress } from './links/mailAddress';
import { clearPasswordRecoveryFlags } from './recovery/recoveryFlags';

/** The session of any project, and every auth entry of this one. */
export function collectSupabaseAuthStorageKeys(keys: readonly string[]): string[] {
  const ownPrefix = resolveSupabaseAuthStorageKeyCandidates()[0]?.replace(/token$/, '');
  return unique(
    keys.filter((key) => /^sb-.*-auth-token$/i.test(key) || (ownPrefix && key.startsWith(ownPrefix))),
  );
}

export async function purgeLocalSupabaseAuthStorage(): Promise<void> {
  const storedKeys = await keyValueStorage.getAllKeys().catch(() => []);
  const keys = unique([
    ...resolveSupabaseAuthStorageKeyCandidates(),
    ...collectSupabaseAuthStorageKeys(storedKeys),
  ]);
  const storage = createSupabaseAuthStorage();
  await Promise.allSettled(keys.map((key) => storage.removeItem(key)));
}

/**
 * For a start that finds no session. That is also how the app starts from an e-mail link, so the code verifier,
 * the intent and the recovery flags stay.
 */
export async function clearEndedSessionState(): Promise<void> {
  await Promise.allSettled([
    keyValueStorage.removeItem(AUTH_SESSION_STORAGE_KEY),
    clearBiometricUnlockState(),
  ]);
}

/** With `userId`, whether it is that member's. */
export async function hasStoredSupabaseSession(userId = ''): Promise<boolean> {
  const [sessionKey] = resolveSupabaseAuthStorageKeyCandidates();
  if (!sessionKey) return false;
  const stored = await createSupabaseAuthStorage()
    .getItem(sessionKey)
    .catch(() => null);
  return stored !== null && stored.includes(userId);
}

/** Removes everything that says who is signed in, or is about to be. Never fails. */
export async function clearAuthSessionOnly(): Promise<void> {
  await Promise.allSettled([
    clearEndedSessionState(),
    clearAuthIntentFlags(),
    clearPasswordRecoveryFlags(),
    clearMailAddress(),
    purgeLocalSupabaseAuthStorage(),
  ]);
}
