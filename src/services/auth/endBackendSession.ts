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
 *
 * Returns false and changes nothing if the stored session is another member's, who has signed in in another tab.
 */
export async function endBackendSession(userId: string | undefined): Promise<boolean> {
  const auth = getSupabaseSafe()?.auth;
  if (!auth) return true;

  const session = (await attempt(auth.getSession()))?.data.session;
  if (session && userId && session.user.id !== userId) return false;

  await purgeLocalSupabaseAuthStorage();
  await attempt(auth.signOut({ scope: 'local' }));
  if (session) await attempt(auth.admin.signOut(session.access_token, 'local'));
  return true;
}
