import { router, useFocusEffect } from 'expo-router';
import { useCallback, useEffect, useRef, useState } from 'react';

import { coverBeforeEdits } from '@/domain/create/cover/posterTemplates';
import { hasUnsavedEdits } from '@/domain/create/newEventDraft';
import { isLocalMediaUri } from '@/domain/media/mediaUri';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { areEditsSaved } from '@/hooks/create/startEditingEvent';
import { isLocalMediaReadable } from '@/services/media/uploadBody';
import { useCreateFlowStore } from '@/stores/create/useCreateFlowStore';

export function useEventDraft() {
  const ownerId = useSessionOwnerId();
  const [readyFor, setReadyFor] = useState<string | null>();
  const [isCoverMissing, setCoverMissing] = useState(false);
  const shownId = useRef('');

  // When the member returns from another create screen, make this screen's draft the current one again.
  useFocusEffect(useCallback(() => useCreateFlowStore.getState().openDraft(shownId.current), []));

  useEffect(() => {
    let isWanted = true;
    async function prepare() {
      const store = useCreateFlowStore.getState();
      await store.hydrate();
      if (!isWanted) return;
      store.continueEvent();
      const { draft } = useCreateFlowStore.getState();
      const { clientPublishId, mediaUrl, backendEventId: eventId } = draft;
      if (eventId && hasUnsavedEdits(draft) && (await areEditsSaved(draft))) {
        if (isWanted) router.replace({ pathname: '/create/edit/[eventId]', params: { eventId } });
        return;
      }
      if (!isWanted) return;
      shownId.current = clientPublishId;
      setReadyFor(ownerId);

      if (!isLocalMediaUri(mediaUrl) || (await isLocalMediaReadable(mediaUrl)) || !isWanted) return;
      store.updateDraft(coverBeforeEdits(draft));
      setCoverMissing(true);
    }
    void prepare();
    return () => void (isWanted = false);
  }, [ownerId]);

  return { isReady: readyFor === ownerId, isCoverMissing };
}
