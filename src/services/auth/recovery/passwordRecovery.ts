import { t } from '@i18n/i18n';

import { getSupabaseSafe } from '@/core/backend/client';
import {
  type AuthCallbackParams,
  authParamsFromUrl,
  hasAuthExchangeParams,
  isPasswordRecoveryDeepLinkUrl,
  readAuthLinkError,
} from '@/domain/auth/authLinks';
import { isValidEmail, isValidPassword, normalizeAuthEmail } from '@/domain/auth/credentials';
import { AUTH_RECOVERY_SESSION_MISSING_USER_MESSAGE } from '@/domain/auth/errors/linkFailures';
import { mapAuthOtpError, isUnansweredByAuth, mapEmailCodeError } from '@/domain/auth/errors/serviceErrors';
import {
  AUTH_SUCCESS,
  authFailure,
  type AuthServiceResult,
  BACKEND_NOT_CONFIGURED,
} from '@/domain/auth/serviceResult';
import { getLaunchUrl } from '@/platform/links/incomingLinks';

import { changePassword } from '../accountPassword';
import { setAuthIntent } from '../authIntent';
import { requestAuth } from '../authRequest';
import { restoreVerifierOnFailure } from '../links/codeVerifier';
import { finishSupabaseAuthFromParams } from '../links/linkExchange';
import { rememberMailAddress } from '../links/mailAddress';
import { getPasswordResetRedirectUrl } from '../links/redirectUrls';
import {
  clearPasswordRecoveryFlags,
  consumePendingPasswordRecovery,
  getRecoveryEstablishedUserId,
  hydratePasswordRecoveryFlags,
  markRecoverySessionEstablished,
} from './recoveryFlags';

export async function sendPasswordResetEmail(email: string): Promise<AuthServiceResult> {
  const client = getSupabaseSafe();
  if (!client) return BACKEND_NOT_CONFIGURED;

  const options = { redirectTo: getPasswordResetRedirectUrl() };
  rememberMailAddress(email);
  const { error } = await requestAuth(
    'resetPasswordForEmail',
    restoreVerifierOnFailure(() => client.auth.resetPasswordForEmail(normalizeAuthEmail(email), options)),
  );
  if (!error || isUnansweredByAuth(error)) {
    await clearPasswordRecoveryFlags();
    setAuthIntent('password_recovery');
  }
  return error ? mapAuthOtpError(error, 'password_reset') : AUTH_SUCCESS;
}

async function ensureRecoverySessionReady(): Promise<AuthServiceResult> {
  await hydratePasswordRecoveryFlags();
  const answer = await getSupabaseSafe()
    ?.auth.getSession()
    .catch(() => null);
  const userId = answer?.data.session?.user.id;
  if (userId && userId === getRecoveryEstablishedUserId()) return { ...AUTH_SUCCESS, userId };
  return authFailure(AUTH_RECOVERY_SESSION_MISSING_USER_MESSAGE);
}

async function findRecoveryLink(
  params: AuthCallbackParams,
  url?: string | null,
): Promise<AuthCallbackParams | undefined> {
  const fromUrls = [url, await getLaunchUrl()].flatMap((text) =>
    text && isPasswordRecoveryDeepLinkUrl(text) ? authParamsFromUrl(text) : [],
  );
  return [params, ...fromUrls].find((link) => hasAuthExchangeParams(link) || readAuthLinkError(link));
}

/** Pass the message of a failure to `classifyAuthLinkFailure`. */
export async function resolvePasswordRecoveryBoot(
  params: AuthCallbackParams,
  url?: string | null,
): Promise<AuthServiceResult> {
  const established = await ensureRecoverySessionReady();
  if (established.ok) return established;

  const link = await findRecoveryLink(params, url);
  const exchanged = link && (await finishSupabaseAuthFromParams(link));
  const ready = await ensureRecoverySessionReady();
  if (ready.ok) return ready;
  if (exchanged?.ok === false && exchanged.mode === 'unconfirmed') return exchanged;

  // This recovery has failed. If it stayed pending, the app would stay on the sign-in screens.
  consumePendingPasswordRecovery();
  return exchanged?.ok === false ? exchanged : ready;
}

/** The message of a failure can be shown as it is. */
export async function updatePasswordAfterRecovery(password: string): Promise<AuthServiceResult> {
  if (!getSupabaseSafe()) return BACKEND_NOT_CONFIGURED;
  if (!isValidPassword(password)) return authFailure(t('auth.service.passwordTooShort'));

  const ready = await ensureRecoverySessionReady();
  if (!ready.ok) {
    return authFailure(
      t(getRecoveryEstablishedUserId() ? 'auth.service.recoveryMismatch' : 'auth.recoverySessionMissingBody'),
    );
  }

  const changed = await changePassword(password);
  if (!changed.ok) return changed;

  await clearPasswordRecoveryFlags();
  setAuthIntent(null);
  return AUTH_SUCCESS;
}

export async function verifyRecoveryOtp(email: string, code: string): Promise<AuthServiceResult> {
  const client = getSupabaseSafe();
  const token = code.trim();
  if (!client) return BACKEND_NOT_CONFIGURED;
  if (!isValidEmail(email)) return authFailure(t('auth.service.invalidEmail'));
  if (!token) return authFailure(t('auth.enterResetCode'));

  const request = client.auth.verifyOtp({ email: normalizeAuthEmail(email), token, type: 'recovery' });
  const { data, error } = await requestAuth('verifyRecoveryOtp', request);
  if (error) return mapEmailCodeError(error);

  markRecoverySessionEstablished(data.session?.user.id ?? '');
  return AUTH_SUCCESS;
}
