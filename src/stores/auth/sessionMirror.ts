import { raceTimeout } from '@/core/async/timeout';
import type { AuthSession } from '@/core/session/authSession';
import { AUTH_SESSION_STORAGE_KEY } from '@/core/session/backendSession';
import { readStoredJson } from '@/core/storage/storedJson';
import { trimToUndefined } from '@/core/text/trim';
import { SECOND_MS } from '@/core/time/durations';
import { isFiniteNumber, isOneOf, readRecord } from '@/core/values/read';

const EXPIRY_MARGIN_MS = 5 * SECOND_MS;
const STARTUP_READ_TIMEOUT_MS = 250;
const PROVIDERS = ['apple', 'google', 'email_magic_link'] as const;

/** The last applied session, while its access token is still good. The backend has yet to confirm it. */
export async function readFreshPersistedSessionMirror(): Promise<AuthSession | null> {
  const context = { feature: 'auth', source: 'authSessionStore.hydrate.persistedPreview' };
  const stored = readRecord(await readStoredJson(AUTH_SESSION_STORAGE_KEY, context));
  const { accessExpiresAt, provider } = stored;
  const userId = trimToUndefined(stored.userId);
  if (stored.isAuthenticated !== true || !userId || !isFiniteNumber(accessExpiresAt)) return null;
  if (accessExpiresAt * SECOND_MS <= Date.now() + EXPIRY_MARGIN_MS) return null;

  return {
    isHydrated: true,
    resolution: 'recovering',
    isAuthenticated: true,
    userId,
    email: trimToUndefined(stored.email),
    role: 'user',
    provider: isOneOf(provider, PROVIDERS) ? provider : undefined,
    accessExpiresAt,
  };
}

export function readFreshPersistedSessionMirrorForStartup(): Promise<AuthSession | null> {
  return raceTimeout(readFreshPersistedSessionMirror(), STARTUP_READ_TIMEOUT_MS, () => null);
}
