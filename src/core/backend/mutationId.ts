import { createUuid } from '@/platform/identity/crypto';

/** Names one write, so that the backend stores it once however often it is retried. */
export function createClientMutationId(): string {
  return createUuid();
}

/** A retry passes the id of its first attempt. */
export function resolveMutationAttemptId(attemptId?: string | null): string {
  return attemptId?.trim() || createClientMutationId();
}
