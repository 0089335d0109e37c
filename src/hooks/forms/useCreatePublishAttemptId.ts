import { useState } from 'react';

import { createClientMutationId } from '@/core/backend/mutationId';

/**
 * One id for every attempt to make the same thing, so that it is stored once although an answer got lost, in the words of
 * the last attempt.
 */
export function useCreatePublishAttemptId() {
  const [attempt] = useState(() => {
    let id: string | null = null;
    return {
      peekOrCreate: (): string => (id ??= createClientMutationId()),
      /** For after an attempt that succeeded. */
      clear() {
        id = null;
      },
    };
  });
  return attempt;
}
