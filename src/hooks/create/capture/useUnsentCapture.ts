import { useEffect, useEffectEvent } from 'react';

import type { CapturedMedia } from '@/domain/create/composer/capturedMedia';
import type { CreateDraft } from '@/domain/create/createDraft';
import { isLocalMediaReadable } from '@/services/media/uploadBody';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

/** Restores a capture whose publishing failed after the member had left its screen. */
export function useUnsentCapture(
  hasBegun: boolean,
  onFound: (draft: CreateDraft, media: CapturedMedia) => void,
): void {
  const isWanted = useEffectEvent(() => !hasBegun);
  const resume = useEffectEvent(onFound);
  useEffect(() => {
    let isOpen = true;
    async function find() {
      const { hydrate, takeUnsent } = useCreateFlowStore.getState();
      await hydrate();
      const draft = isOpen && isWanted() && takeUnsent(({ publishKind }) => publishKind === 'pulse_clip');
      if (!draft || !(await isLocalMediaReadable(draft.mediaUrl))) return;
      resume(draft, { uri: draft.mediaUrl, mediaType: draft.mediaType === 'video' ? 'video' : 'image' });
    }
    void find();
    return () => void (isOpen = false);
  }, []);
}
