import { t } from '@i18n/i18n';

import { getSupabaseSafe } from '@/core/backend/client';
import { captureAccount } from '@/core/session/account';
import { getAuthSession } from '@/core/session/sessionStore';
import { isOneOf } from '@/core/values/read';
import { authenticatedSessionMatchesEmail, normalizeAuthEmail } from '@/domain/auth/credentials';
import { mapAuthOtpError, normalizeAuthServiceError } from '@/domain/auth/errors/serviceErrors';
import { AUTH_TEMPORARY_GENERIC_USER_MESSAGE } from '@/domain/auth/errors/serviceMessages';
import {
  AUTH_SUCCESS,
  authFailure,
  type AuthServiceResult,
  BACKEND_NOT_CONFIGURED,
} from '@/domain/auth/serviceResult';
import type { PlainHref } from '@/domain/shell/routeHref';
import { keyValueStorage } from '@/platform/storage/keyValueStorage';

import { requestAuth } from '../authRequest';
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

/** Tells a screen to look for the authority again. It proves nothing by itself. */
export function toReauthQueryFlag(param: string | string[] | undefined): boolean {
  return isOneOf([param].flat()[0], ['1', 'true']);
}

export async function consumeReauthenticationReturnPath(): Promise<ReauthenticationReturnPath | null> {
  const path = await keyValueStorage.getItem(RETURN_PATH_KEY);
  await keyValueStorage.removeItem(RETURN_PATH_KEY);
  return isOneOf(path, REAUTHENTICATION_RETURN_PATHS) ? path : null;
}

export async function clearReauthentication(): Promise<void> {
  await Promise.all([clearReauthenticationAuthority(), keyValueStorage.removeItem(RETURN_PATH_KEY)]);
}

export async function sendReauthenticationEmail(): Promise<AuthServiceResult> {
  const client = getSupabaseSafe();
  if (!client) return BACKEND_NOT_CONFIGURED;
  const { error } = await requestAuth('reauthenticate', client.auth.reauthenticate());
  return error ? mapAuthOtpError(error, 'otp') : AUTH_SUCCESS;
}

export async function beginReauthentication(
  returnPath: ReauthenticationReturnPath,
): Promise<AuthServiceResult> {
  await keyValueStorage.setItem(RETURN_PATH_KEY, returnPath);
  return sendReauthenticationEmail();
}

/** Checks the code that was sent to the signed-in member, and records their authority when it is right. */
export async function verifyReauthenticationOtp(email: string, code: string): Promise<AuthServiceResult> {
  const client = getSupabaseSafe();
  const { userId, isCurrent } = captureAccount();
  const token = code.trim();
  if (!client) return BACKEND_NOT_CONFIGURED;
  if (!userId || !authenticatedSessionMatchesEmail(email, getAuthSession().email)) {
    return authFailure(t('auth.service.invalidEmail'));
  }
  if (!token) return authFailure(t('auth.service.enterVerificationCode'));

  const request = client.auth.verifyOtp({
    email: normalizeAuthEmail(email),
    token,
    type: 'reauthentication',
  });
  const { error } = await requestAuth('verifyReauthenticationOtp', request);
  if (error) return authFailure(normalizeAuthServiceError(error).userMessage);
  if (!isCurrent()) return authFailure(AUTH_TEMPORARY_GENERIC_USER_MESSAGE);

  recordReauthenticationAuthority(userId);
  await keyValueStorage.removeItem(RETURN_PATH_KEY).catch(() => undefined);
  return AUTH_SUCCESS;
}
