import type { BackendResult } from '@/core/backend/result';
import { captureAccount } from '@/core/session/account';
import { uploadAborted } from '@/services/media/creator/quarantineUploads';
import { beginPublicationAttempt, type PublicationAttempt } from '@/services/pulse/content/publications';

import { useWithdrawalStore } from './useWithdrawalStore';

/**
 * Makes one more attempt to publish a draft. It takes the place of those before it, and nothing is left of one that
 * fails or is cancelled, also where only its answer got lost. The signal that it hands on ends with the attempt.
 */
export async function attemptPublication<Answer>(
  publicationId: string | undefined,
  publish: (attempt: PublicationAttempt, signal: AbortSignal) => Promise<BackendResult<Answer>>,
  cancellation?: AbortSignal,
): Promise<BackendResult<Answer>> {
  const account = captureAccount();
  const attempt = beginPublicationAttempt(publicationId);
  const controller = new AbortController();
  const { signal } = controller;
  const end = () => controller.abort();
  signal.addEventListener('abort', () => {
    if (account.isCurrent()) void useWithdrawalStore.getState().withdraw(attempt);
  });
  if (cancellation?.aborted) return uploadAborted();
  cancellation?.addEventListener('abort', end);

  const result = await publish(attempt, signal);
  cancellation?.removeEventListener('abort', end);
  if (signal.aborted) return uploadAborted();
  if (!result.ok) end();
  return result;
}
