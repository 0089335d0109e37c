import { raceTimeout } from '@/core/async/timeout';
import { getSupabaseSafe } from '@/core/backend/client';

/** For "recovering" and "missing_session", a member is signed in, but the search can't use their session. */
export type SearchRequestAuth = 'authenticated' | 'guest' | 'recovering' | 'missing_session';

export type SearchSessionProbe =
  | { status: 'none' | 'error' | 'pending' }
  | { status: 'session'; userId: string | null; hasAccessToken: boolean };

const PROBE_TIMEOUT_MS = 4000;

async function readSession(): Promise<SearchSessionProbe> {
  const client = getSupabaseSafe();
  if (!client) return { status: 'none' };
  const { data, error } = await client.auth.getSession();
  if (error) return { status: 'error' };
  if (!data.session) return { status: 'none' };
  const { user, access_token: token } = data.session;
  return { status: 'session', userId: user.id, hasAccessToken: token !== '' };
}

export function probeSearchSession(
  read = readSession,
  timeoutMs = PROBE_TIMEOUT_MS,
): Promise<SearchSessionProbe> {
  return raceTimeout(read(), timeoutMs, () => ({ status: 'pending' }) as const).catch(
    () => ({ status: 'error' }) as const,
  );
}

export function classifySearchRequestAuth(
  viewerId: string | null | undefined,
  probe: SearchSessionProbe,
): SearchRequestAuth {
  const hasToken = probe.status === 'session' && probe.hasAccessToken;
  if (!viewerId) return hasToken ? 'authenticated' : 'guest';
  if (probe.status === 'pending' || probe.status === 'error') return 'recovering';
  return hasToken && probe.userId === viewerId ? 'authenticated' : 'missing_session';
}

export async function resolveSearchRequestAuth(
  viewerId: string | null | undefined,
): Promise<SearchRequestAuth> {
  return classifySearchRequestAuth(viewerId, await probeSearchSession());
}

export function isDegradedSearchRequestAuth(auth: SearchRequestAuth): boolean {
  return auth === 'recovering' || auth === 'missing_session';
}
