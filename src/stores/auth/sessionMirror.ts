import { raceTimeout } from '@/core/async/timeout';
import type { AuthSession } from '@/core/session/authSession';
import { AUTH_SESSION_STORAGE_KEY } from '@/core/session/backendSession';
import { readStoredJson } from '@/core/storage/storedJson';
import { trimToEmpty, trimToUndefined } from '@/core/text/trim';
import { SECOND_MS } from '@/core/time/durations';
import { isFiniteNumber, isOneOf, readRecord, type UnknownRecord } from '@/core/values/read';

const EXPIRY_MARGIN_MS = 5 * SECOND_MS;
const STARTUP_READ_TIMEOUT_MS = 250;
const PROVIDERS = ['apple', 'google', 'email_magic_link'] as const;

function isPersistedSessionMirrorFresh(
  mirror: UnknownRecord,
): mirror is UnknownRecord & { userId: string; accessExpiresAt: number } {
  const { isAuthenticated, userId, accessExpiresAt } = mirror;
  if (isAuthenticated !== true || !trimToEmpty(userId) || !isFiniteNumber(accessExpiresAt)) return false;
  return accessExpiresAt * SECOND_MS > Date.now() + EXPIRY_MARGIN_MS;
}

/** The last applied session, while its access token is still good. The backend has yet to confirm it. */
export async function readFreshPersistedSessionMirror(): Promise<AuthSession | null> {
  const context = { feature: 'auth', source: 'authSessionStore.hydrate.persistedPreview' };
  const stored = readRecord(await readStoredJson(AUTH_SESSION_STORAGE_KEY, context));
  if (!isPersistedSessionMirrorFresh(stored)) return null;

  const { userId, accessExpiresAt, provider } = stored;
  return {
    isHydrated: true,
    resolution: 'recovering',
    isAuthenticated: true,
    userId: userId.trim(),
    email: trimToUndefined(stored.email),
    role: 'user',
    provider: isOneOf(provider, PROVIDERS) ? provider : undefined,
    accessExpiresAt,
  };
}

export function readFreshPersistedSessionMirrorForStartup(): Promise<AuthSession | null> {
  return raceTimeout(readFreshPersistedSessionMirror(), STARTUP_READ_TIMEOUT_MS, () => null);
}
