import { useState } from 'react';

import { createClientMutationId } from '@/core/backend/mutationId';

/**
 * Returns the same id for all attempts to create one item. If a response gets lost and the member tries again, the
 * backend stores the item only once.
 */
export function useCreatePublishAttemptId() {
  const [attempt] = useState(() => {
    let id: string | null = null;
    return {
      peekOrCreate: (): string => (id ??= createClientMutationId()),
      /** Call this after a successful attempt. */
      clear() {
        id = null;
      },
    };
  });
  return attempt;
}
