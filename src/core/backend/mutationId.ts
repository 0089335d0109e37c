import { createUuid } from '@/platform/identity/crypto';

/** Identifies one write, so that the backend stores it only once even if it is retried. */
export function createClientMutationId(): string {
  return createUuid();
}

/** A retry must pass the id of its first attempt. */
export function resolveMutationAttemptId(attemptId?: string | null): string {
  return attemptId?.trim() || createClientMutationId();
}
