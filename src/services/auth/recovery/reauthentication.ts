import { t } from '@i18n/i18n';

import { getSupabaseSafe } from '@/core/backend/client';
import { captureAccount } from '@/core/session/account';
import { getAuthSession } from '@/core/session/sessionStore';
import { isOneOf } from '@/core/values/read';
import { authenticatedSessionMatchesEmail, normalizeAuthEmail } from '@/domain/auth/credentials';
import {
  mapAuthOtpError,
  mapEmailCodeError,
  normalizeAuthServiceError,
} from '@/domain/auth/errors/serviceErrors';
import { AUTH_TEMPORARY_GENERIC_USER_MESSAGE } from '@/domain/auth/errors/serviceMessages';
import {
  AUTH_SUCCESS,
  authFailure,
  type AuthServiceResult,
  BACKEND_NOT_CONFIGURED,
} from '@/domain/auth/serviceResult';
import type { PlainHref } from '@/domain/shell/routeHref';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';

import { readNewestEmail } from '../accountEmail';
import { requestAuth } from '../authRequest';
import { restoreVerifierOnFailure } from '../links/codeVerifier';
import { verifyEmailCode } from '../links/linkVerifier';
import { getAuthCallbackRedirectUrl } from '../links/redirectUrls';
import { beginAuthCredentialActivation } from '../methods/credentialActivation';
import { clearReauthenticationAuthority, recordReauthenticationAuthority } from './reauthenticationAuthority';

export const REAUTHENTICATION_RETURN_PATHS = [
  '/(profile)/delete-account',
  '/(profile)/change-email',
  '/(profile)/change-password',
  '/(profile)/privacy',
  '/(profile)/settings',
] as const;

export type ReauthenticationReturnPath = (typeof REAUTHENTICATION_RETURN_PATHS)[number];

const RETURN_PATH_KEY = 'auth_reauthentication_return_path';

export function buildReauthenticatedRoute(path: ReauthenticationReturnPath): PlainHref {
  return `${path}?reauth=1`;
}

/**
 * Whether the URL asks the screen to check again that the member has confirmed their identity. The URL itself proves
 * nothing.
 */
export function toReauthQueryFlag(param: string | string[] | undefined): boolean {
  return isOneOf([param].flat()[0], ['1', 'true']);
}

export async function isReauthenticationAwaited(): Promise<boolean> {
  return (await keyValueStorage.getItem(RETURN_PATH_KEY)) !== null;
}

export async function consumeReauthenticationReturnPath(): Promise<ReauthenticationReturnPath | null> {
  const path = await keyValueStorage.getItem(RETURN_PATH_KEY);
  await keyValueStorage.removeItem(RETURN_PATH_KEY).catch(() => undefined);
  return isOneOf(path, REAUTHENTICATION_RETURN_PATHS) ? path : null;
}

export async function clearReauthentication(): Promise<void> {
  await Promise.all([clearReauthenticationAuthority(), keyValueStorage.removeItem(RETURN_PATH_KEY)]);
}

/**
 * Sends the normal sign-in e-mail, because the backend doesn't accept codes that it sent only for re-authentication.
 */
export async function sendReauthenticationEmail(): Promise<AuthServiceResult> {
  const client = getSupabaseSafe();
  if (!client) return BACKEND_NOT_CONFIGURED;
  const email = await readNewestEmail();
  if (!email) return authFailure(t('auth.service.invalidEmail'));

  const options = { emailRedirectTo: getAuthCallbackRedirectUrl(), shouldCreateUser: false };
  const { error } = await requestAuth(
    'reauthenticate',
    restoreVerifierOnFailure(() => client.auth.signInWithOtp({ email: normalizeAuthEmail(email), options })),
  );
  return error ? mapAuthOtpError(error, 'otp') : AUTH_SUCCESS;
}

export async function beginReauthentication(
  returnPath: ReauthenticationReturnPath,
): Promise<AuthServiceResult> {
  // If this can't be stored, the code in the e-mail still works, but its link opens home.
  await keyValueStorage.setItem(RETURN_PATH_KEY, returnPath).catch(() => undefined);
  return sendReauthenticationEmail();
}

/** The code creates a new session, which replaces the current one. */
export async function verifyReauthenticationOtp(email: string, code: string): Promise<AuthServiceResult> {
  const client = getSupabaseSafe();
  const { userId, isCurrent } = captureAccount();
  const token = code.trim();
  if (!client) return BACKEND_NOT_CONFIGURED;
  if (!userId || !authenticatedSessionMatchesEmail(email, getAuthSession().email)) {
    return authFailure(t('auth.service.invalidEmail'));
  }
  if (!token) return authFailure(t('auth.service.enterVerificationCode'));

  const activation = beginAuthCredentialActivation();
  const mayGoOn = () => isCurrent() && activation.isCurrent();
  const verified = await requestAuth(
    'verifyReauthenticationOtp',
    verifyEmailCode(normalizeAuthEmail(email), token),
  );
  if (verified.error) return mapEmailCodeError(verified.error);
  const { session } = verified.data;
  if (!mayGoOn() || session?.user.id !== userId) return authFailure(AUTH_TEMPORARY_GENERIC_USER_MESSAGE);

  const activated = await requestAuth('activateReauthenticatedSession', client.auth.setSession(session));
  if (activated.error) return authFailure(normalizeAuthServiceError(activated.error).userMessage);
  if (!mayGoOn()) return authFailure(AUTH_TEMPORARY_GENERIC_USER_MESSAGE);

  recordReauthenticationAuthority(userId);
  await keyValueStorage.removeItem(RETURN_PATH_KEY).catch(() => undefined);
  return AUTH_SUCCESS;
}
