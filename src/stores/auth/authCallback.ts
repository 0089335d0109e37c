import { raceTimeout } from '@/core/async/timeout';
import { isCurrentSessionOwner } from '@/core/session/account';
import { getAuthSession } from '@/core/session/sessionStore';
import { SECOND_MS } from '@/core/time/durations';
import {
  type AuthCallbackParams,
  awaitsOtherAddress,
  routeParamsIndicateRecovery,
} from '@/domain/auth/authLinks';
import { AUTH_COMPLETE_SESSION_TIMEOUT_MS } from '@/domain/auth/bootstrapTimeout';
import {
  classifyAuthLinkFailure,
  mapAuthCallbackErrorMessage,
  mapAuthLinkFailureMessage,
} from '@/domain/auth/errors/linkFailures';
import {
  AUTH_CALLBACK_TIMED_OUT_MESSAGE,
  AUTH_PROFILE_BOOTSTRAP_FAILED_MESSAGE,
} from '@/domain/auth/errors/serviceMessages';
import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import type { RouteHref } from '@/domain/shell/routeHref';
import { isEmailChangeAwaited } from '@/services/auth/accountEmail';
import { setAuthIntent } from '@/services/auth/authIntent';
import { logAuthNetworkError } from '@/services/auth/authLog';
import { finishSupabaseAuthFromParams } from '@/services/auth/links/linkExchange';
import {
  buildReauthenticatedRoute,
  consumeReauthenticationReturnPath,
  isReauthenticationAwaited,
} from '@/services/auth/recovery/reauthentication';
import { recordReauthenticationAuthority } from '@/services/auth/recovery/reauthenticationAuthority';
import {
  consumePendingPasswordRecovery,
  hasRecoverySessionEstablished,
  hydratePasswordRecoveryFlags,
} from '@/services/auth/recovery/recoveryFlags';

import { completeAuthSessionAfterSignIn } from './completeSession';
import { hydrateAuthSession } from './session';

export type AuthCallbackPhase = 'verifying_link' | 'loading_account' | 'opening_app';

export type AuthCallbackOutcome =
  | {
      kind: 'signed_in' | 'recovery' | 'reauthenticated';
      route: RouteHref;
      userId: string;
      /** The link was used before, so it doesn't unlock the app. */
      isRepeat?: boolean;
    }
  /** Show the message through `localizeAuthServiceMessage`. */
  | { kind: 'failed'; message: string; signOutOnReturn: boolean }
  /** The e-mail address changes only when the link that was sent to the other address is opened too. */
  | { kind: 'half_confirmed'; route: RouteHref }
  /** Nothing shows that this person asked for the link. Ask whether the account is theirs, then run the link again. */
  | { kind: 'unconfirmed'; account: string }
  /** The member is already signed in. After a restart, Android may deliver the link from an earlier start again. */
  | { kind: 'needless' }
  | { kind: 'superseded' };

type OnPhase = (phase: AuthCallbackPhase) => void;

const CALLBACK_TIMEOUT_MS = AUTH_COMPLETE_SESSION_TIMEOUT_MS + 5 * SECOND_MS;

async function isNeedless(message: string): Promise<boolean> {
  await hydrateAuthSession();
  if (!getAuthSession().isAuthenticated) return false;
  const failure = classifyAuthLinkFailure(message);
  if (failure !== 'expired') return failure === 'already_used';
  return !(await isReauthenticationAwaited()) && !(await isEmailChangeAwaited());
}

async function failFromLink(message: string, params: AuthCallbackParams): Promise<AuthCallbackOutcome> {
  logAuthNetworkError(message, 'callback');
  const recovery = consumePendingPasswordRecovery() || routeParamsIndicateRecovery(params);
  if (await isNeedless(message)) {
    setAuthIntent(null);
    return { kind: 'needless' };
  }
  const fail = (text: string) => ({ kind: 'failed', message: text, signOutOnReturn: false }) as const;
  if (recovery) return fail(mapAuthLinkFailureMessage(message, { recovery }));
  // A link works only once, and may be used up although the response got lost.
  return fail(
    classifyAuthLinkFailure(message) === 'network'
      ? 'auth.linkUnanswered'
      : mapAuthCallbackErrorMessage(message),
  );
}

async function waitForOtherAddress(): Promise<AuthCallbackOutcome> {
  await hydrateAuthSession();
  const { isAuthenticated } = getAuthSession();
  return { kind: 'half_confirmed', route: isAuthenticated ? AUTH_ROUTES.tabs : AUTH_ROUTES.signIn };
}

async function verifyAndEnter(params: AuthCallbackParams, onPhase: OnPhase): Promise<AuthCallbackOutcome> {
  if (awaitsOtherAddress(params)) return waitForOtherAddress();

  await hydratePasswordRecoveryFlags();
  const exchanged = await finishSupabaseAuthFromParams(params);
  if (!exchanged.ok) {
    if (exchanged.mode === 'half_confirmed') return waitForOtherAddress();
    return exchanged.mode === 'unconfirmed'
      ? { kind: 'unconfirmed', account: exchanged.account }
      : failFromLink(exchanged.message, params);
  }

  const { userId, isRepeat } = exchanged;
  onPhase('loading_account');
  await hydrateAuthSession({ force: true });
  if (!isCurrentSessionOwner(userId)) return { kind: 'superseded' };
  if (hasRecoverySessionEstablished(userId))
    return { kind: 'recovery', route: AUTH_ROUTES.resetPassword, userId, isRepeat };

  const returnPath = await consumeReauthenticationReturnPath();
  if (returnPath && exchanged.reauthenticated && isCurrentSessionOwner(userId)) {
    recordReauthenticationAuthority(userId);
    return { kind: 'reauthenticated', route: buildReauthenticatedRoute(returnPath), userId };
  }

  const { route, superseded } = await completeAuthSessionAfterSignIn();
  if (superseded) return { kind: 'superseded' };
  onPhase('opening_app');
  return { kind: 'signed_in', route: route ?? AUTH_ROUTES.recovery, userId, isRepeat };
}

export function runAuthCallback(params: AuthCallbackParams, onPhase?: OnPhase): Promise<AuthCallbackOutcome> {
  // On failure, sign out only a session that this link created, never one that existed before.
  let hasSession = false;
  const fail = (message: string): AuthCallbackOutcome => ({
    kind: 'failed',
    message,
    signOutOnReturn: hasSession,
  });

  const run = verifyAndEnter(params, (phase) => {
    hasSession = true;
    onPhase?.(phase);
  });
  return raceTimeout(run, CALLBACK_TIMEOUT_MS, () => fail(AUTH_CALLBACK_TIMED_OUT_MESSAGE)).catch(() =>
    fail(AUTH_PROFILE_BOOTSTRAP_FAILED_MESSAGE),
  );
}
