import { type AuthSession, signedOutResolvedSession } from '@/core/session/authSession';
import { getAuthSessionTransition, storeAuthenticatedSession } from '@/core/session/backendSession';
import { getAuthSession, setAuthSession } from '@/core/session/sessionStore';
import { isUuid } from '@/core/text/uuid';
import { clearAuthSessionOnly, hasStoredSupabaseSession } from '@/services/auth/localAuthState';

import { startSignedInEffects } from './sessionEffects';
import { clearUserOwnedAppData } from './userDataPurges';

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
