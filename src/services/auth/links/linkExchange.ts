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
      /** The signed-in member has just proved their identity. Never true for a link that was used before. */
      reauthenticated?: boolean;
      /** The link was used before, so the person who opens it now might not be the member. */
      isRepeat?: boolean;
    })
  | AuthServiceFailure;

type ExchangeOptions = { isActive?: () => boolean };

const ABANDONED = authFailure('auth_exchange_abandoned');

const userIdByUsedLink = new Map<string, string>();
/** A link's hash works only once. Its result is kept here while the person is asked whether the account is theirs. */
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
  // Otherwise, the app would keep the person on the sign-in screens, as if a recovery were still in progress.
  consumePendingPasswordRecovery();
}

/** A link often arrives twice, from the system and from the router. Both share one exchange. */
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
    // A reset link may be opened again after a restart. That isn't an error if its recovery session still exists.
    const isRepeat = isLikelyAlreadyConsumedExchangeError(error.message);
    if (isRepeat && previousUserId && hasRecoverySessionEstablished(previousUserId))
      return { ...AUTH_SUCCESS, userId: previousUserId, isRepeat: true };
    return authFailure(error.message);
  }
  if (verification.awaitsOtherAddress) return authFailure('auth_exchange_half_confirmed', 'half_confirmed');
  if (!session?.access_token || !session.refresh_token) return authFailure('auth_exchange_session_missing');
  // Security: an attacker could put their own tokens or hash into a link, and then read everything that the person does
  // in that account. A hash is accepted at once if its e-mail was requested on this device. Any other hash is refused
  // while another account is signed in. If nobody is signed in, the person must first confirm the account. Tokens of an
  // account that isn't signed in are refused, because the app's own e-mails never contain tokens.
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
  // Anyone who holds a signed-in device could put that device's tokens into a link. So for a member who is already
  // signed in, only a one-time link or code counts as recovery.
  if (isRecovery && (isOneTime || !wasSignedIn)) markRecoverySessionEstablished(userId);
  return { ...AUTH_SUCCESS, userId, reauthenticated: isOneTime && wasSignedIn };
}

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
