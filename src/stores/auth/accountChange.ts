import { delay } from '@/core/async/timeout';
import { type AuthSession, signedOutResolvedSession } from '@/core/session/authSession';
import { getAuthSessionTransition, storeAuthenticatedSession } from '@/core/session/backendSession';
import { getAuthSession, setAuthSession } from '@/core/session/sessionStore';
import { isUuid } from '@/core/text/uuid';
import { SECOND_MS } from '@/core/time/durations';
import { mayHaveOtherTabs } from '@/platform/app/otherTabs';
import { clearAuthSessionOnly, hasStoredSupabaseSession } from '@/services/auth/localAuthState';

import { startSignedInEffects } from './sessionEffects';
import { clearUserOwnedAppData } from './userDataPurges';

const TOKENS_WAIT_MS = 3 * SECOND_MS;
const TOKENS_POLL_MS = 20;

/**
 * In a browser, another tab announces a sign-in or sign-out a moment before this tab can see that the stored tokens have
 * changed. So this waits a little for the change. Returns whether the member has tokens.
 */
async function checkForTokens(
  userId: string,
  isExpected: boolean,
  isCurrent: () => boolean,
): Promise<boolean> {
  const deadline = Date.now() + TOKENS_WAIT_MS;
  for (;;) {
    const hasTokens = await hasStoredSupabaseSession(userId);
    if (hasTokens === isExpected || !isCurrent() || Date.now() >= deadline) return hasTokens;
    await delay(TOKENS_POLL_MS);
  }
}

function applyAuthenticatedSession(session: AuthSession): void {
  storeAuthenticatedSession(session);
  if (isUuid(session.userId)) startSignedInEffects();
}

export async function handleAccountIdentityChange(session: AuthSession, transition: number): Promise<void> {
  const isCurrent = () => transition === getAuthSessionTransition();
  if (!isCurrent()) return;

  const previousUserId = getAuthSession().userId;
  if (previousUserId && previousUserId !== session.userId) {
    await clearUserOwnedAppData({ userId: previousUserId });
    if (!isCurrent()) return;
  }
  if (session.userId && previousUserId !== session.userId) {
    // Requests without tokens would run as a guest.
    await checkForTokens(session.userId, true, isCurrent);
    if (!isCurrent()) return;
  }
  applyAuthenticatedSession(session);
}

/**
 * Deletes no tokens, because the client has already removed those of the ended session. If there are stored tokens, they
 * are from a newer sign-in, perhaps in another browser tab.
 */
export async function handleSessionEnded(isCurrent: () => boolean): Promise<void> {
  const { userId } = getAuthSession();
  // A browser tab that was asleep hears late of a sign-out. If the same member has signed in again since, the purge would
  // delete what they have written since.
  const isSignedInAgain = userId && mayHaveOtherTabs() && (await checkForTokens(userId, false, isCurrent));
  if (isSignedInAgain || !isCurrent()) return;
  // Do this before the purge. Otherwise, a signed-in member without data would look like a new one and be sent to
  // onboarding.
  setAuthSession(signedOutResolvedSession);
  if (!(await hasStoredSupabaseSession())) await clearAuthSessionOnly();
  await clearUserOwnedAppData({ userId });
}
