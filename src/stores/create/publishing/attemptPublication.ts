import { t } from '@i18n/i18n';

import { neverThrowing } from '@/core/backend/neverThrowing';
import type { BackendResult } from '@/core/backend/result';
import { captureAccount } from '@/core/session/account';
import type { PublicationAttempt } from '@/services/pulse/content/publications';
import { useWithdrawalStore } from '@/stores/social/useWithdrawalStore';

/**
 * Returns null as soon as the attempt is cancelled. Only begins once the server has withdrawn the draft's earlier
 * attempts, because it never replaces what was published.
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
  const publishSafely = neverThrowing(
    { feature: 'create', message: 'publish_failed' },
    async (signal: AbortSignal) =>
      (await useWithdrawalStore.getState().withdrawEarlier(attempt.publicationId)) ?? publish(signal),
  );
  const result = await Promise.race([cancelled, publishSafely(controller.signal)]);
  if (result?.ok) return result;

  controller.abort();
  if (account.isCurrent()) void useWithdrawalStore.getState().withdraw(attempt);
  if (!result?.error.isUnanswered) return result;
  // The server may have published the content, but this attempt is being withdrawn. So report an ordinary failure.
  const error = { ...result.error, isUnanswered: false, userMessage: t('outcomes.couldNotComplete') };
  return { ...result, error };
}
