import type { AuthChangeEvent, Session } from '@supabase/supabase-js';

import { singleFlight } from '@/core/async/inFlight';
import { createQueue } from '@/core/async/queue';
import { getSupabaseSafe } from '@/core/backend/client';
import { signedOutResolvedSession } from '@/core/session/authSession';
import {
  getAuthSessionTransition,
  mapSupabaseSession,
  markAuthSessionTransition,
} from '@/core/session/backendSession';
import {
  getAuthSession,
  setAuthSession,
  setSessionRestorer,
  useAuthSessionStore,
} from '@/core/session/sessionStore';
import { revokeBiometricSessionUnlock } from '@/services/auth/biometrics/biometricUnlock';
import { endBackendSession } from '@/services/auth/endBackendSession';
import { clearAuthSessionOnly } from '@/services/auth/localAuthState';
import { invalidatePendingAuthCredentialActivations } from '@/services/auth/methods/credentialActivation';
import { markPendingPasswordRecovery } from '@/services/auth/recovery/recoveryFlags';

import { handleAccountIdentityChange, handleSessionEnded } from './accountChange';
import { restoreSession } from './restoreSession';
import { runSigningOutEffects } from './sessionEffects';
import { clearUserOwnedAppData } from './userDataPurges';

const enqueueEvent = createQueue();

/** Resolves after the store has applied all auth events that the client has sent so far. */
export const waitForAuthEvents = () => enqueueEvent(async () => undefined);

let signingOut = false;

/** While this is true, the store still shows the member, but nothing new may start for them. */
export function isSigningOut(): boolean {
  return signingOut;
}

// An auth event cancels the restore and sets the session itself. So wait for the auth events too.
const restoreAtStart = singleFlight(() =>
  restoreSession({ mirrorFirst: !getAuthSession().isAuthenticated }).then(waitForAuthEvents),
);

export async function hydrateAuthSession({ force = false } = {}): Promise<void> {
  if (!force) return useAuthSessionStore.getState().hydrated ? undefined : restoreAtStart();

  await waitForAuthEvents();
  if (!signingOut) await restoreSession({ mirrorFirst: false });
  await waitForAuthEvents();
}

setSessionRestorer(hydrateAuthSession);

function onAuthEvent(event: AuthChangeEvent, session: Session | null): void {
  if (signingOut || (!session && event !== 'SIGNED_OUT')) return;
  if (event === 'PASSWORD_RECOVERY') markPendingPasswordRecovery();

  // Each event replaces the earlier ones, so only the last of several waiting events takes effect.
  const transition = markAuthSessionTransition();
  void enqueueEvent(() =>
    session
      ? handleAccountIdentityChange(mapSupabaseSession(session), transition)
      : handleSessionEnded(() => transition === getAuthSessionTransition()),
  );
}

export function subscribeSupabaseAuthSession(): () => void {
  const subscription = getSupabaseSafe()?.auth.onAuthStateChange(onAuthEvent).data.subscription;
  return () => subscription?.unsubscribe();
}

export const signOut = singleFlight(async () => {
  const { userId } = getAuthSession();
  signingOut = true;
  invalidatePendingAuthCredentialActivations();
  markAuthSessionTransition();
  revokeBiometricSessionUnlock();

  await runSigningOutEffects();
  const hasEnded = await endBackendSession(userId);
  if (hasEnded) await clearAuthSessionOnly();

  markAuthSessionTransition();
  signingOut = false;
  setAuthSession(signedOutResolvedSession);
  // Run the purge on the event queue, so that the next member's session is applied after it.
  await enqueueEvent(() => clearUserOwnedAppData({ userId }));
  if (!hasEnded) await restoreSession({ mirrorFirst: false });
});

export function abortIncompleteAuthSession(): Promise<void> {
  return signOut();
}
