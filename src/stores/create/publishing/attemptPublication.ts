import { t } from '@i18n/i18n';

import { neverThrowing } from '@/core/backend/neverThrowing';
import type { BackendResult } from '@/core/backend/result';
import { captureAccount } from '@/core/session/account';
import type { PublicationAttempt } from '@/services/pulse/content/publications';

import { useWithdrawalStore } from './useWithdrawalStore';

/**
 * Publishes so that nothing is left of an attempt that fails or is cancelled, also where only its answer got lost. Answers
 * null as soon as it is cancelled. The signal that it hands on ends with the attempt.
 */
export async function attemptPublication<Answer>(
  attempt: PublicationAttempt,
  publish: (signal: AbortSignal) => Promise<BackendResult<Answer>>,
  cancellation?: AbortSignal,
): Promise<BackendResult<Answer> | null> {
  const account = captureAccount();
  const controller = new AbortController();
  const cancelled = new Promise<null>((resolve) => {
    if (cancellation?.aborted) resolve(null);
    cancellation?.addEventListener('abort', () => resolve(null));
  });
  const publishSafely = neverThrowing({ feature: 'create', message: 'publish_failed' }, publish);
  const result = await Promise.race([cancelled, publishSafely(controller.signal)]);
  if (result?.ok) return result;

  controller.abort();
  if (account.isCurrent()) void useWithdrawalStore.getState().withdraw(attempt);
  if (!result?.error.isUnanswered) return result;
  // It may have gone through, but it is taken back.
  const error = { ...result.error, isUnanswered: false, userMessage: t('outcomes.couldNotComplete') };
  return { ...result, error };
}
