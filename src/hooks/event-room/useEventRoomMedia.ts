import { useIsFocused } from 'expo-router';

import { fetchEventRoomMedia } from '@/services/event-room/roomMedia';
import { usePendingSceneMediaStore } from '@/stores/media/usePendingSceneMediaStore';

import { useRoomResource } from './useRoomResource';

/** An upload leaves the pending ones once it is out, and then belongs into the list. */
function onOwnUploadsChanged(listener: () => void) {
  return usePendingSceneMediaStore.subscribe((store, last) => {
    if (store.pending !== last.pending) listener();
  });
}

/** With an error, the items are those of an earlier read, or the part of this one that arrived. */
export function useEventRoomMedia(eventId: string, isVisible: boolean) {
  const isFocused = useIsFocused();
  const { data, isLoading, failure, isPartial, refresh } = useRoomResource(
    eventId,
    'media',
    fetchEventRoomMedia,
    { isInView: isFocused && isVisible, again: [onOwnUploadsChanged] },
  );
  return { items: data ?? [], isLoading, hasError: failure !== null || isPartial, refresh };
}
