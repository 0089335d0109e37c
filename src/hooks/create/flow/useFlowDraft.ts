import { useFocusEffect } from 'expo-router';
import { useCallback, useRef, useState } from 'react';

import type { CreateDraft } from '@/domain/create/createDraft';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

/** Pass stable functions. Otherwise, the draft is prepared again on every render. */
export type CreateFlowKind = {
  isOwn: (draft: CreateDraft) => boolean;
  begin: () => Partial<CreateDraft>;
};

export function useFlowDraft({ isOwn, begin }: CreateFlowKind): CreateDraft | null {
  const ownerId = useSessionOwnerId();
  const [readyFor, setReadyFor] = useState<string | null>();
  const draft = useCreateFlowStore((store) => store.draft);
  const shownTo = useRef<string | null>(undefined);

  useFocusEffect(
    useCallback(() => {
      let isWanted = true;
      async function prepare() {
        const { hydrate, continueDraft } = useCreateFlowStore.getState();
        const isNew = shownTo.current !== ownerId;
        if (isNew) await hydrate();
        if (!isWanted) return;
        // If the member returns to this screen while its draft is being sent, keep showing that draft. `continueDraft`
        // would open another one.
        if (isNew || !isOwn(useCreateFlowStore.getState().draft)) continueDraft({ isOwn, begin });
        shownTo.current = ownerId;
        setReadyFor(ownerId);
      }
      void prepare();
      return () => void (isWanted = false);
    }, [begin, isOwn, ownerId]),
  );

  return readyFor === ownerId && isOwn(draft) ? draft : null;
}
