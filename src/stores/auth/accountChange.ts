import { delay } from '@/core/async/timeout';
import { type AuthSession, signedOutResolvedSession } from '@/core/session/authSession';
import { getAuthSessionTransition, storeAuthenticatedSession } from '@/core/session/backendSession';
import { getAuthSession, setAuthSession } from '@/core/session/sessionStore';
import { isUuid } from '@/core/text/uuid';
import { SECOND_MS } from '@/core/time/durations';
import { clearAuthSessionOnly, hasStoredSupabaseSession } from '@/services/auth/localAuthState';

import { startSignedInEffects } from './sessionEffects';
import { clearUserOwnedAppData } from './userDataPurges';

const TOKENS_WAIT_MS = 3 * SECOND_MS;
const TOKENS_POLL_MS = 20;

/**
 * A browser's other tab tells of its sign-in some moments before this one can read the tokens, and whatever were read
 * until then would be read as a guest.
 */
async function untilTokensAreReadable(userId: string, isCurrent: () => boolean): Promise<void> {
  const deadline = Date.now() + TOKENS_WAIT_MS;
  while (isCurrent() && Date.now() < deadline && !(await hasStoredSupabaseSession(userId)))
    await delay(TOKENS_POLL_MS);
}

function applyAuthenticatedSession(session: AuthSession): void {
  storeAuthenticatedSession(session);
  if (isUuid(session.userId)) startSignedInEffects({ userId: session.userId, email: session.email });
}

/** Applies a signed-in session, once the data of any other member is gone. Gives way to a newer transition. */
export async function handleAccountIdentityChange(session: AuthSession, transition: number): Promise<void> {
  const isCurrent = () => transition === getAuthSessionTransition();
  if (!isCurrent()) return;

  const previousUserId = getAuthSession().userId;
  if (previousUserId && previousUserId !== session.userId) {
    await clearUserOwnedAppData({ userId: previousUserId });
    if (!isCurrent()) return;
  }
  if (session.userId && previousUserId !== session.userId) {
    await untilTokensAreReadable(session.userId, isCurrent);
    if (!isCurrent()) return;
  }
  applyAuthenticatedSession(session);
}

/**
 * The backend no longer knows the session. Stops short of the tokens of a sign-in that came meanwhile, also in another
 * tab: the client removes those of an ended session before it tells of the end.
 */
export async function handleSessionEnded(isCurrent: () => boolean): Promise<void> {
  if (!isCurrent()) return;
  const { userId } = getAuthSession();
  // Before the purge: a member without data would be taken for a newcomer, and sent to onboarding.
  setAuthSession(signedOutResolvedSession);
  await clearUserOwnedAppData({ userId });
  if (isCurrent() && !(await hasStoredSupabaseSession())) await clearAuthSessionOnly();
}
