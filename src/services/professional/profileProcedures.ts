import type { PostgrestError } from '@supabase/supabase-js';

import { t } from '@i18n/i18n';
import type { TranslationKey } from '@i18n/translationKey';

import type { BackendClient } from '@/core/backend/client';
import { beginWrite } from '@/core/backend/operation';
import { type BackendErrorResult, type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { withTransientRetry } from '@/core/backend/transientRetry';

const COMMON_REFUSALS = {
  address_not_secure: 'professional.refusals.address',
  profile_too_long: 'professional.refusals.tooLong',
} as const;

type ProfileProcedure = {
  action: string;
  /** The message for each reason in the backend's error. The first match is used. */
  refusals: Record<string, TranslationKey>;
  fallback: TranslationKey;
  /** May run twice, because it is repeated if its response gets lost. */
  call: (client: BackendClient) => PromiseLike<{ data: string | null; error: PostgrestError | null }>;
};

export function withSignInText(
  refused: BackendErrorResult,
  text: TranslationKey | undefined,
): BackendErrorResult {
  if (refused.error.code !== 'AUTH_REQUIRED' || !text) return refused;
  return { ...refused, error: { ...refused.error, userMessage: t(text) } };
}

export async function callProfileProcedure({
  action,
  refusals,
  fallback,
  call,
}: ProfileProcedure): Promise<BackendResult<string>> {
  const write = await beginWrite({ feature: 'professional', action, kind: 'create' });
  if (!write.ok) return withSignInText(write, refusals.not_authenticated);

  const { client, account, fail } = write.data;
  const { data, error } = await withTransientRetry(() => call(client));
  if (!account.isCurrent()) return fail.accountChanged();
  if (data) return createBackendSuccess(data);

  const reason = error?.message.trim() ?? '';
  const known = Object.entries({ ...COMMON_REFUSALS, ...refusals }).find(([code]) =>
    reason.toLowerCase().includes(code),
  );
  return fail.fromDatabase(error, { userMessage: known?.[1] ?? fallback });
}
