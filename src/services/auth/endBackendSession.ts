import { raceTimeout } from '@/core/async/timeout';
import { getSupabaseSafe } from '@/core/backend/client';

import { purgeLocalSupabaseAuthStorage } from './localAuthState';

const STEP_TIMEOUT_MS = 3000;

function attempt<T>(step: Promise<T>): Promise<T | null> {
  return raceTimeout(step, STEP_TIMEOUT_MS, () => null).catch(() => null);
}

/**
 * The client's own sign-out removes the session only after the backend has responded, and a late response would remove
 * the next member's session. So this function removes the tokens first, and notifies the backend afterwards.
 */
export async function endBackendSession(): Promise<void> {
  const auth = getSupabaseSafe()?.auth;
  if (!auth) return;

  const accessToken = (await attempt(auth.getSession()))?.data.session?.access_token;
  await purgeLocalSupabaseAuthStorage();
  await attempt(auth.signOut({ scope: 'local' }));
  if (accessToken) await attempt(auth.admin.signOut(accessToken, 'local'));
}
