import { t } from '@i18n/i18n';

import { getSupabaseSafe } from '@/core/backend/client';
import { isValidPassword } from '@/domain/auth/credentials';
import { isUnansweredByAuth, mapPasswordUpdateError } from '@/domain/auth/errors/serviceErrors';
import {
  AUTH_SUCCESS,
  authFailure,
  type AuthServiceResult,
  BACKEND_NOT_CONFIGURED,
} from '@/domain/auth/serviceResult';

import { requestAuth } from './authRequest';

/** Callers must have verified the member's identity first. */
export async function changePassword(password: string): Promise<AuthServiceResult> {
  const client = getSupabaseSafe();
  if (!client) return BACKEND_NOT_CONFIGURED;
  if (!isValidPassword(password)) return authFailure(t('auth.service.passwordTooShort'));

  const { error } = await requestAuth('updatePassword', client.auth.updateUser({ password }));
  if (!error) return AUTH_SUCCESS;
  return isUnansweredByAuth(error)
    ? authFailure(t('errors.unanswered'), 'unanswered')
    : authFailure(mapPasswordUpdateError(error.message));
}
