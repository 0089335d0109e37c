import { useFocusEffect } from 'expo-router';
import { useCallback, useRef, useState } from 'react';

import type { CreateDraft } from '@/domain/create/createDraft';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

/** A way of creating: which drafts are its own, and how a new one begins. Keep it stable. */
export type CreateFlowKind = {
  isOwn: (draft: CreateDraft) => boolean;
  begin: () => Partial<CreateDraft>;
};

/**
 * The draft of one way of creating, or null until it is there. A flow goes on with what was left unfinished in it, and
 * never with what another flow holds. An event that waits meanwhile is kept.
 */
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
        // What was sent from here stays here. Whoever comes anew writes something new.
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
