import type { Session } from '@supabase/supabase-js';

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
 * Returns false if another member has signed in in another tab meanwhile. That member's session is kept.
 */
export async function endBackendSession(userId: string | undefined): Promise<boolean> {
  const auth = getSupabaseSafe()?.auth;
  const readSession = async () => auth && (await attempt(auth.getSession()))?.data.session;
  const isOthers = (stored: Session | null | undefined) =>
    Boolean(stored && userId && stored.user.id !== userId);

  const session = await readSession();
  if (isOthers(session)) return false;

  await purgeLocalSupabaseAuthStorage();
  if (!auth) return true;
  await attempt(auth.signOut({ scope: 'local' }));
  if (session) await attempt(auth.admin.signOut(session.access_token, 'local'));
  return !isOthers(await readSession());
}
