import { useState } from 'react';

import { createClientMutationId } from '@/core/backend/mutationId';

/** One id for every attempt to make the same thing, so that it is stored once although an answer got lost. */
export function useCreatePublishAttemptId() {
  const [attempt] = useState(() => {
    let id: string | null = null;
    let heldKey: string | undefined;
    return {
      /** Another key stands for another thing to make. */
      peekOrCreate(scopeKey?: string): string {
        if (scopeKey !== undefined && scopeKey !== heldKey) {
          id = null;
          heldKey = scopeKey;
        }
        return (id ??= createClientMutationId());
      },
      /** For after an attempt that succeeded. */
      clear() {
        id = null;
      },
    };
  });
  return attempt;
}
