import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import { connectivityMessageFromUnknown } from '@/core/backend/connectivity';
import { resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import { resolveAuthSessionUserId } from '@/core/session/resolveUserId';
import {
  type AuthCallbackParams,
  authExchangeKeyFromParams,
  authParamsFromUrl,
  readAuthLinkError,
} from '@/domain/auth/authLinks';
import {
  AUTH_CALLBACK_EXCHANGE_TIMEOUT_MS,
  AUTH_EXCHANGE_STALE_AFTER_MS,
  AuthBootstrapTimeoutError,
  withAuthBootstrapTimeout,
} from '@/domain/auth/bootstrapTimeout';
import {
  AUTH_EXCHANGE_TIMED_OUT,
  isLikelyAlreadyConsumedExchangeError,
} from '@/domain/auth/errors/linkFailures';
import {
  AUTH_SUCCESS,
  authFailure,
  type AuthServiceFailure,
  type AuthServiceSuccess,
  BACKEND_NOT_CONFIGURED,
} from '@/domain/auth/serviceResult';

import { beginAuthCredentialActivation } from '../methods/credentialActivation';
import {
  consumePendingPasswordRecovery,
  hasRecoverySessionEstablished,
  markRecoverySessionEstablished,
} from '../recovery/recoveryFlags';
import { type Verification, verifyLinkCredentials } from './linkVerifier';

export type AuthExchangeResult =
  | (AuthServiceSuccess & {
      userId: string;
      /** The member who was already signed in has just proved who they are. Never true for a link seen before. */
      reauthenticated?: boolean;
      /** The link was used before, so whoever opens it now need not be the member. */
      isRepeat?: boolean;
    })
  | AuthServiceFailure;

type ExchangeOptions = { isActive?: () => boolean };

const ABANDONED = authFailure('auth_exchange_abandoned');

const userIdByUsedLink = new Map<string, string>();
/** A hash works once. What it has shown is kept here while the person is asked about the account. */
const unconfirmedLinks = new Map<string, { verification: Verification; isConfirmed: boolean }>();
const runningExchanges = new Map<string, { startedAt: number; result: Promise<AuthExchangeResult> }>();

const bound = <T>(work: Promise<T>, phase: string) =>
  withAuthBootstrapTimeout(work, AUTH_CALLBACK_EXCHANGE_TIMEOUT_MS, phase);

export async function hasSupabaseAuthSession(): Promise<boolean> {
  return (await resolveAuthSessionUserId()).userId !== undefined;
}

export function confirmLinkAccount(params: AuthCallbackParams): void {
  const link = unconfirmedLinks.get(authExchangeKeyFromParams(params) ?? '');
  if (link) link.isConfirmed = true;
}

export function refuseLinkAccount(params: AuthCallbackParams): void {
  unconfirmedLinks.delete(authExchangeKeyFromParams(params) ?? '');
  // It would go on holding up the redirects.
  consumePendingPasswordRecovery();
}

/** A link often arrives twice: from the system and from the router. All its deliveries share one exchange. */
function runAuthExchangeOnce(
  key: string,
  currentUserId: string | undefined,
  run: () => Promise<AuthExchangeResult>,
) {
  const userId = userIdByUsedLink.get(key);
  if (userId)
    return userId === currentUserId
      ? { ...AUTH_SUCCESS, userId, isRepeat: true }
      : authFailure('auth_exchange_user_mismatch: link already used');

  const running = runningExchanges.get(key);
  if (running && Date.now() - running.startedAt < AUTH_EXCHANGE_STALE_AFTER_MS) return running.result;

  const result: Promise<AuthExchangeResult> = run().then((outcome) => {
    if (runningExchanges.get(key)?.result !== result) return outcome;
    runningExchanges.delete(key);
    if (outcome.ok) userIdByUsedLink.set(key, outcome.userId);
    return outcome;
  });
  runningExchanges.set(key, { startedAt: Date.now(), result });
  return result;
}

async function exchange(
  client: BackendClient,
  params: AuthCallbackParams,
  previousUserId: string | undefined,
  options: ExchangeOptions,
): Promise<AuthExchangeResult> {
  const activation = beginAuthCredentialActivation();
  const isActive = () => activation.isCurrent() && options.isActive?.() !== false;
  if (!isActive()) return ABANDONED;

  const key = authExchangeKeyFromParams(params) ?? '';
  const asked = unconfirmedLinks.get(key);
  const verification = asked?.verification ?? (await bound(verifyLinkCredentials(params), 'verifyLink'));
  const { session, error, isOneTime, isFromThisDevice, isRecovery } = verification;
  const storedUserId = resolveAuthSessionUserIdFromStore();
  if (!isActive() || (storedUserId && storedUserId !== previousUserId)) return ABANDONED;
  if (error) {
    // A reset link that is opened again after a restart.
    const isRepeat = isLikelyAlreadyConsumedExchangeError(error.message);
    if (isRepeat && previousUserId && hasRecoverySessionEstablished(previousUserId))
      return { ...AUTH_SUCCESS, userId: previousUserId, isRepeat: true };
    return authFailure(error.message);
  }
  if (verification.awaitsOtherAddress) return authFailure('auth_exchange_half_confirmed', 'half_confirmed');
  if (!session?.access_token || !session.refresh_token) return authFailure('auth_exchange_session_missing');
  // Anyone can put tokens or a hash of their own into a link, and would read what somebody who opened it does from then
  // on. So a hash needs the person's word unless they asked for its mail here. No mail of ours carries tokens.
  if (previousUserId !== session.user.id && !isFromThisDevice) {
    if (previousUserId || !isOneTime) return authFailure('invalid link: not asked for on this device');
    if (!asked?.isConfirmed) {
      unconfirmedLinks.set(key, { verification, isConfirmed: false });
      const account = session.user.email || session.user.phone || session.user.id;
      return { ok: false, mode: 'unconfirmed', message: 'auth_exchange_unconfirmed', account };
    }
  }

  const activated = await bound(client.auth.setSession(session), 'activateVerifiedSession');
  if (!isActive()) return ABANDONED;
  if (activated.error) return authFailure(activated.error.message);

  unconfirmedLinks.delete(key);
  const userId = session.user.id;
  if (activated.data.session?.user.id !== userId) return authFailure('auth_exchange_identity_mismatch');

  const wasSignedIn = userId === previousUserId;
  // Whoever holds a signed-in device can put its own tokens into a link.
  if (isRecovery && (isOneTime || !wasSignedIn)) markRecoverySessionEstablished(userId);
  return { ...AUTH_SUCCESS, userId, reauthenticated: isOneTime && wasSignedIn };
}

/** Verifies a link's credentials apart from the app's session, and only then signs their owner in. Never throws. */
export async function finishSupabaseAuthFromParams(
  params: AuthCallbackParams,
  options: ExchangeOptions = {},
): Promise<AuthExchangeResult> {
  const client = getSupabaseSafe();
  if (!client) return BACKEND_NOT_CONFIGURED;

  const linkError = readAuthLinkError(params);
  if (linkError) return authFailure(linkError);

  const { userId } = await resolveAuthSessionUserId();
  const run = () =>
    exchange(client, params, userId, options).catch((error: unknown) =>
      authFailure(
        error instanceof AuthBootstrapTimeoutError
          ? AUTH_EXCHANGE_TIMED_OUT
          : connectivityMessageFromUnknown(error),
      ),
    );
  const key = authExchangeKeyFromParams(params);
  return key ? runAuthExchangeOnce(key, userId, run) : run();
}

export function finishSupabaseAuthFromUrl(
  url: string,
  options?: ExchangeOptions,
): Promise<AuthExchangeResult> {
  return finishSupabaseAuthFromParams(authParamsFromUrl(url), options);
}
