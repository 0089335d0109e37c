import { t } from '@i18n/i18n';

import { isSupabaseConfigured } from '@/core/backend/client';
import { beginRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { isBackendWritesEnabled } from '@/core/backend/writeSwitch';
import {
  isUsernameUnchanged,
  usernameValidationMessage,
  validateUsernameFormat,
} from '@/domain/profile/usernames';

import { findNameRefusal } from './nameCheck';

export type UsernameCheck = {
  status: 'unchanged' | 'invalid' | 'reserved' | 'available' | 'taken';
  normalized: string;
  message?: string;
};

export async function checkUsernameAvailability(input: {
  username: string;
  excludeUserId?: string | null;
  currentUsername?: string | null;
}): Promise<BackendResult<UsernameCheck>> {
  const format = validateUsernameFormat(input.username, input.excludeUserId);
  const { normalized } = format;

  if (isUsernameUnchanged(input.username, input.currentUsername)) {
    return createBackendSuccess({ status: 'unchanged', normalized, message: t('outcomes.usernameCurrent') });
  }
  if (!format.ok) {
    return format.reason === 'reserved'
      ? createBackendSuccess({
          status: 'reserved',
          normalized,
          message: usernameValidationMessage('reserved'),
        })
      : createBackendSuccess({ status: 'invalid', normalized });
  }
  if (!isSupabaseConfigured() || !isBackendWritesEnabled()) {
    return createBackendSuccess({ status: 'available', normalized }, 'fallback');
  }

  const read = beginRead({ feature: 'profile', action: 'checkUsername' });
  if (!read.ok) return read;

  const { data, error } = await read.data.client.rpc('check_username_available', {
    p_username: normalized,
    p_exclude_user_id: input.excludeUserId ?? null,
  });
  if (error)
    return read.data.fail.fromDatabase(error, {
      sourceStatus: 'fallback',
      unreachable: 'username_check_failed',
    });
  if (data) return createBackendSuccess({ status: 'available', normalized });
  const refusal = await findNameRefusal(normalized.replaceAll('_', ' '));
  return refusal
    ? createBackendSuccess({ status: 'reserved', normalized, message: refusal })
    : createBackendSuccess({ status: 'taken', normalized, message: t('outcomes.usernameTaken') });
}
