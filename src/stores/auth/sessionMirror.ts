import { raceTimeout } from '@/core/async/timeout';
import type { AuthSession } from '@/core/session/authSession';
import { AUTH_SESSION_STORAGE_KEY } from '@/core/session/backendSession';
import { readStoredJson } from '@/core/storage/storedJson';
import { trimToEmpty, trimToUndefined } from '@/core/text/trim';
import { SECOND_MS } from '@/core/time/durations';
import { isFiniteNumber, isOneOf, readRecord, type UnknownRecord } from '@/core/values/read';
import { hasStoredSupabaseSession } from '@/services/auth/localAuthState';

const EXPIRY_MARGIN_MS = 5 * SECOND_MS;
const STARTUP_READ_TIMEOUT_MS = 250;
const PROVIDERS = ['apple', 'google', 'email_magic_link'] as const;

type SessionMirror = UnknownRecord & { userId: string; accessExpiresAt: number };

function isSessionMirror(mirror: UnknownRecord): mirror is SessionMirror {
  const { isAuthenticated, userId, accessExpiresAt } = mirror;
  return isAuthenticated === true && trimToEmpty(userId) !== '' && isFiniteNumber(accessExpiresAt);
}

const isFresh = ({ accessExpiresAt }: SessionMirror) =>
  accessExpiresAt * SECOND_MS > Date.now() + EXPIRY_MARGIN_MS;

async function readMirror(isUsable: (mirror: SessionMirror) => unknown): Promise<AuthSession | null> {
  const context = { feature: 'auth', source: 'authSessionStore.hydrate.persistedPreview' };
  const stored = readRecord(await readStoredJson(AUTH_SESSION_STORAGE_KEY, context));
  if (!isSessionMirror(stored) || !(await isUsable(stored))) return null;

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
  return raceTimeout(readMirror(isFresh), STARTUP_READ_TIMEOUT_MS, () => null);
}

/**
 * If the client still has an expired session, the member wasn't signed out. The session just couldn't be renewed yet,
 * for example because the device is offline.
 */
export function readKeptSessionMirror(): Promise<AuthSession | null> {
  return readMirror((mirror) => isFresh(mirror) || hasStoredSupabaseSession(mirror.userId.trim()));
}
