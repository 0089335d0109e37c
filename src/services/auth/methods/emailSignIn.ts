import { AUTH_ALREADY_HAVE_ACCOUNT_COPY, AUTH_NO_ACCOUNT_FOUND_COPY } from '@i18n/copy/auth';
import { getCurrentLanguage, t } from '@i18n/i18n';

import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import { normalizeAuthEmail } from '@/domain/auth/credentials';
import {
  isSignInAccountNotFoundMessage,
  isUserAlreadyRegisteredMessage,
  mapAuthOtpError,
  mapEmailCodeError,
  mapPasswordSignInErrorMessage,
} from '@/domain/auth/errors/serviceErrors';
import { AUTH_TEMPORARY_MAGIC_LINK_USER_MESSAGE } from '@/domain/auth/errors/serviceMessages';
import {
  AUTH_SUCCESS,
  authFailure,
  type AuthServiceResult,
  BACKEND_NOT_CONFIGURED,
} from '@/domain/auth/serviceResult';

import { checkBetaAuthAccess, checkEmailAccountExists } from '../accountChecks';
import { setAuthIntent } from '../authIntent';
import { hashAuthEmailForLog, logAuthGate, logAuthOtpAttempt, logAuthPhase } from '../authLog';
import { requestAuth } from '../authRequest';
import { restoreVerifierOnFailure } from '../links/codeVerifier';
import { rememberMailAddress } from '../links/mailAddress';
import { getAuthCallbackRedirectUrl } from '../links/redirectUrls';

type Send = (client: BackendClient, email: string) => Promise<AuthServiceResult>;

let isSending = false;

async function guardSend(
  action: 'signin' | 'signup',
  typedEmail: string,
  send: Send,
): Promise<AuthServiceResult> {
  const client = getSupabaseSafe();
  if (!client) return BACKEND_NOT_CONFIGURED;
  if (isSending) return authFailure(t('auth.service.sendingInProgress'));

  isSending = true;
  try {
    const email = normalizeAuthEmail(typedEmail);
    const access = await checkBetaAuthAccess(client, email, action);
    const result = access.ok ? await send(client, email) : access;

    const message = result.ok ? undefined : result.mode;
    logAuthGate({ email, action, shouldCreateUser: action === 'signup', linkSent: result.ok, message });
    if (result.ok || result.mode === 'unanswered') setAuthIntent(action === 'signup' ? 'sign_up' : 'sign_in');
    return result;
  } finally {
    isSending = false;
  }
}

async function requestLink(client: BackendClient, email: string, shouldCreateUser: boolean) {
  logAuthOtpAttempt('start', email);
  rememberMailAddress(email);
  const options = {
    emailRedirectTo: getAuthCallbackRedirectUrl(),
    shouldCreateUser,
    // For the email to a new member. Auth ignores this if the account exists.
    data: { language: getCurrentLanguage() },
  };
  const { error } = await requestAuth(
    shouldCreateUser ? 'signUpWithOtp' : 'signInWithOtp',
    restoreVerifierOnFailure(() => client.auth.signInWithOtp({ email, options })),
  );
  logAuthOtpAttempt(error ? 'error' : 'success', email, error ?? undefined);
  return error;
}

export function sendSupabaseMagicLink(typedEmail: string): Promise<AuthServiceResult> {
  return guardSend('signin', typedEmail, async (client, email) => {
    const error = await requestLink(client, email, false);
    if (!error) return AUTH_SUCCESS;
    if (!isSignInAccountNotFoundMessage(error.message)) return mapAuthOtpError(error, 'magic_link_send');

    return (await checkEmailAccountExists(client, email))
      ? authFailure(AUTH_TEMPORARY_MAGIC_LINK_USER_MESSAGE, 'otp_send_failed')
      : authFailure(AUTH_NO_ACCOUNT_FOUND_COPY.message, 'account_not_found');
  });
}

export function signUpWithEmail(typedEmail: string): Promise<AuthServiceResult> {
  return guardSend('signup', typedEmail, async (client, email) => {
    const alreadyRegistered = authFailure(AUTH_ALREADY_HAVE_ACCOUNT_COPY.message, 'already_registered');
    if (await checkEmailAccountExists(client, email)) return alreadyRegistered;

    const error = await requestLink(client, email, true);
    if (!error) return AUTH_SUCCESS;
    return isUserAlreadyRegisteredMessage(error.message)
      ? alreadyRegistered
      : mapAuthOtpError(error, 'sign_up_send');
  });
}

export async function verifyEmailSignInOtp(typedEmail: string, code: string): Promise<AuthServiceResult> {
  const client = getSupabaseSafe();
  const token = code.trim();
  if (!client) return BACKEND_NOT_CONFIGURED;
  if (!token) return authFailure(t('auth.service.enterVerificationCode'));

  const request = client.auth.verifyOtp({ email: normalizeAuthEmail(typedEmail), token, type: 'email' });
  const { error } = await requestAuth('verifyEmailSignInOtp', request);
  return error ? mapEmailCodeError(error) : AUTH_SUCCESS;
}

export async function signInWithEmailPassword(
  typedEmail: string,
  password: string,
): Promise<AuthServiceResult> {
  const client = getSupabaseSafe();
  if (!client) return BACKEND_NOT_CONFIGURED;

  const email = normalizeAuthEmail(typedEmail);
  const access = await checkBetaAuthAccess(client, email, 'password_signin');
  if (!access.ok) return access;

  const emailHash = hashAuthEmailForLog(email);
  logAuthPhase('signInWithPassword started', { emailHash });
  const { error } = await requestAuth(
    'signInWithPassword',
    client.auth.signInWithPassword({ email, password }),
  );
  if (error) {
    logAuthPhase(
      'password_signin rejected',
      { emailHash, status: error.status, message: error.message },
      'warn',
    );
    return authFailure(mapPasswordSignInErrorMessage(error));
  }
  logAuthPhase('signInWithPassword returned', { emailHash, ok: true });
  return AUTH_SUCCESS;
}
