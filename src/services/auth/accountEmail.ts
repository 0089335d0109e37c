import { AUTH_ALREADY_HAVE_ACCOUNT_COPY } from '@i18n/copy/auth';
import { t } from '@i18n/i18n';

import { getSupabaseSafe } from '@/core/backend/client';
import { getAuthSession } from '@/core/session/sessionStore';
import { isValidEmail, normalizeAuthEmail } from '@/domain/auth/credentials';
import { isUserAlreadyRegisteredMessage, mapAuthOtpError } from '@/domain/auth/errors/serviceErrors';
import {
  AUTH_SUCCESS,
  authFailure,
  type AuthServiceResult,
  BACKEND_NOT_CONFIGURED,
} from '@/domain/auth/serviceResult';

import { requestAuth } from './authRequest';
import { restoreVerifierOnFailure } from './links/codeVerifier';
import { getAuthCallbackRedirectUrl } from './links/redirectUrls';

/**
 * The address changes after the member has opened the link that is sent to the new address. If the account already has
 * an address, they must also open a link that is sent to the old address.
 */
export async function requestEmailChange(newEmail: string): Promise<AuthServiceResult> {
  const client = getSupabaseSafe();
  if (!client) return BACKEND_NOT_CONFIGURED;
  if (!isValidEmail(newEmail)) return authFailure(t('auth.service.invalidEmail'));

  const options = { emailRedirectTo: getAuthCallbackRedirectUrl() };
  const { error } = await requestAuth(
    'changeEmail',
    restoreVerifierOnFailure(() => client.auth.updateUser({ email: normalizeAuthEmail(newEmail) }, options)),
  );
  if (!error) return AUTH_SUCCESS;
  return isUserAlreadyRegisteredMessage(error.message)
    ? authFailure(AUTH_ALREADY_HAVE_ACCOUNT_COPY.message, 'already_registered')
    : mapAuthOtpError(error, 'otp');
}

export async function isEmailChangeAwaited(): Promise<boolean> {
  const answer = await getSupabaseSafe()?.auth.getSession();
  return Boolean(answer?.data.session?.user.new_email);
}

/**
 * Another device may have changed the address. The session contains the old one until it is renewed, which can take an
 * hour. So this renews the session, which also updates the address on screen.
 */
export async function readNewestEmail(): Promise<string | undefined> {
  const client = getSupabaseSafe();
  const renewed = client && (await requestAuth('readNewestEmail', client.auth.refreshSession()));
  return renewed?.data?.user?.email || getAuthSession().email;
}
