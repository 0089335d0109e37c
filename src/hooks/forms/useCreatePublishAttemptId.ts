import { useState } from 'react';

import { createClientMutationId } from '@/core/backend/mutationId';

/**
 * Returns the same id for all attempts to create one thing. So if a response gets lost and the member tries again, it
 * is stored only once.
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
