import { t } from '@i18n/i18n';
import type { TranslationKey } from '@i18n/translationKey';

import { isUniqueViolation } from '@/core/backend/databaseErrors';
import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginMemberRead } from '@/core/backend/operation';
import { type BackendErrorCode, type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { trimToNull } from '@/core/text/trim';

import { beginProfileWrite } from './profileWrites';

export type AccountDeletionRequest = { id: string; status: string; requestedAt: string };

const ACCOUNT_DELETION_TABLE = 'account_deletion_requests';
const REFUSALS: Partial<Record<BackendErrorCode, TranslationKey>> = {
  WRITES_DISABLED: 'outcomes.deletionNotEnabled',
  AUTH_REQUIRED: 'outcomes.deletionNeedsSignIn',
  AUTH_SESSION_MISSING: 'outcomes.deletionNeedsAccount',
};
const COLUMNS = 'id, status, requestedAt:requested_at';

/** An account has at most one request, which is deleted with the account. */
export async function fetchActiveAccountDeletionRequest(): Promise<
  BackendResult<AccountDeletionRequest | null>
> {
  const read = await beginMemberRead({ feature: 'profile', action: 'fetchDeletionRequest', kind: 'profile' });
  if (!read.ok) return read;

  const { client, userId, fail } = read.data;
  const { data, error } = await client
    .from(ACCOUNT_DELETION_TABLE)
    .select(COLUMNS)
    .eq('user_id', userId)
    .maybeSingle();
  return error ? fail.fromDatabase(error) : createBackendSuccess(data);
}

export const submitAccountDeletionRequest = neverThrowing(
  { feature: 'profile', message: 'account_deletion_failed' },
  async ({ reason }: { reason?: string } = {}): Promise<BackendResult<AccountDeletionRequest>> => {
    const write = await beginProfileWrite('submitDeletionRequest');
    if (!write.ok) {
      const { error } = write;
      const refusal = REFUSALS[error.code];
      return refusal ? { ...write, error: { ...error, userMessage: t(refusal) } } : write;
    }

    const { client, userId, fail } = write.data;
    const { data, error } = await client
      .from(ACCOUNT_DELETION_TABLE)
      .insert({ user_id: userId, reason: trimToNull(reason) })
      .select(COLUMNS)
      .single();
    if (!error) return createBackendSuccess(data);
    if (error.message.includes('reauthentication_required')) {
      const userMessage = () => t('auth.reauth.verifyBefore', { action: t('profile.deleteAccount.action') });
      return fail.fromDatabase(error, { userMessage });
    }
    if (!isUniqueViolation(error)) return fail.fromDatabase(error);

    const open = await fetchActiveAccountDeletionRequest();
    if (!open.ok) return open;
    return open.data
      ? createBackendSuccess(open.data)
      : fail.withCode('SUPABASE_ERROR', 'account_deletion_request_missing');
  },
);
