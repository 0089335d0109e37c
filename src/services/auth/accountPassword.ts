import { t } from '@i18n/i18n';

import { getSupabaseSafe } from '@/core/backend/client';
import { captureAccount } from '@/core/session/account';
import { subscribeToAccountChange } from '@/core/session/sessionStore';
import { isValidPassword } from '@/domain/auth/credentials';
import {
  isPasswordUnchanged,
  isUnansweredByAuth,
  mapPasswordUpdateError,
} from '@/domain/auth/errors/serviceErrors';
import {
  AUTH_SUCCESS,
  authFailure,
  type AuthServiceResult,
  BACKEND_NOT_CONFIGURED,
} from '@/domain/auth/serviceResult';

import { requestAuth } from './authRequest';

/** The new password of the latest request, if the request got no answer. The backend may have stored this password. */
let unansweredPassword: string | null = null;
subscribeToAccountChange(() => (unansweredPassword = null));

/** Callers must have verified the member's identity first. */
export async function changePassword(password: string): Promise<AuthServiceResult> {
  const client = getSupabaseSafe();
  if (!client) return BACKEND_NOT_CONFIGURED;
  if (!isValidPassword(password)) return authFailure(t('auth.service.passwordTooShort'));

  const account = captureAccount();
  const { error } = await requestAuth('updatePassword', client.auth.updateUser({ password }));
  // The backend refuses a new password that equals the current one. If the last request with this password got no
  // answer, the refusal means that the backend has stored the password.
  const isStored = !error || (password === unansweredPassword && isPasswordUnchanged(error.message));
  unansweredPassword = error && isUnansweredByAuth(error) && account.isCurrent() ? password : null;
  if (isStored) return AUTH_SUCCESS;
  return isUnansweredByAuth(error)
    ? authFailure(t('errors.unanswered'), 'unanswered')
    : authFailure(mapPasswordUpdateError(error.message));
}
