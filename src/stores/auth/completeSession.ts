import { createInFlight } from '@/core/async/inFlight';
import { connectivityMessageFromUnknown } from '@/core/backend/connectivity';
import { captureAccount, resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import { getAuthAccountGeneration } from '@/core/session/sessionStore';
import { recordAppState } from '@/core/usage/appStateTelemetryService';
import {
  AUTH_COMPLETE_SESSION_TIMEOUT_MS,
  AuthBootstrapTimeoutError,
  withAuthBootstrapTimeout,
} from '@/domain/auth/bootstrapTimeout';
import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import { logAuthPhase } from '@/services/auth/authLog';

import {
  type AuthCompletionResult,
  bootstrapAccount,
  failCompletion,
  SUPERSEDED_COMPLETION,
} from './accountBootstrap';
import { waitForAuthEvents, hydrateAuthSession, isSigningOut } from './session';
import { keepUpInbox } from './sessionEffects';
import { trackSignInProgress } from './signInProgress';

const completions = createInFlight<AuthCompletionResult>();

async function complete(userId: string): Promise<AuthCompletionResult> {
  const account = captureAccount();
  const isSameAccount = () => account.isCurrent() && !isSigningOut();
  let hasGivenUp = false;

  const run = bootstrapAccount({ userId, isCurrent: () => isSameAccount() && !hasGivenUp });
  const result = await withAuthBootstrapTimeout(
    run,
    AUTH_COMPLETE_SESSION_TIMEOUT_MS,
    'completeAuthSessionAfterSignIn',
  ).catch((error: unknown) => {
    hasGivenUp = true;
    const message = connectivityMessageFromUnknown(error);
    const timedOut = error instanceof AuthBootstrapTimeoutError;
    logAuthPhase('completeSession failed', { message, timedOut }, 'warn');
    return failCompletion(timedOut ? 'timeout' : 'exception', message);
  });

  if (!isSameAccount()) {
    logAuthPhase('completeSession superseded while running', { accountGeneration: account.generation });
    return SUPERSEDED_COMPLETION;
  }
  void recordAppState('sign_in');
  void keepUpInbox();
  return result;
}

async function completeForCurrentAccount(): Promise<AuthCompletionResult> {
  // The store might not know the new session yet. If so, read it from the client.
  const wasSignedIn = resolveAuthSessionUserIdFromStore() !== null;
  await (wasSignedIn ? waitForAuthEvents() : hydrateAuthSession({ force: true }));

  const userId = resolveAuthSessionUserIdFromStore();
  if (isSigningOut() || (wasSignedIn && !userId)) return SUPERSEDED_COMPLETION;
  if (!userId) return { route: AUTH_ROUTES.signIn, profileBootstrapFailed: false };

  const accountGeneration = getAuthAccountGeneration();
  const key = String(accountGeneration);
  if (completions.get(key)) logAuthPhase('completeSession join in-flight', { accountGeneration });
  return completions.run(key, () => complete(userId));
}

export function completeAuthSessionAfterSignIn(): Promise<AuthCompletionResult> {
  return trackSignInProgress(completeForCurrentAccount);
}
