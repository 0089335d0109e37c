import { useIsFocused } from 'expo-router';
import { useEffect } from 'react';

import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import { fetchEventRoomMedia } from '@/services/event-room/roomMedia';
import { usePendingSceneMediaStore } from '@/stores/media/usePendingSceneMediaStore';

import { useRoomResource } from './useRoomResource';

/**
 * Read again each minute, as a broadcast among them may be over. With an error, the items are those of an earlier read,
 * or the part of this one that arrived.
 */
export function useEventRoomMedia(eventId: string, isVisible: boolean) {
  const isFocused = useIsFocused();
  const { data, isLoading, isRefreshing, failure, isPartial, refresh } = useRoomResource(
    eventId,
    'media',
    fetchEventRoomMedia,
    { isInView: isFocused && isVisible, again: [subscribeToMinuteTicks] },
  );

  // An upload leaves the pending ones once it is out, and then belongs into the list.
  useEffect(
    () =>
      usePendingSceneMediaStore.subscribe((store, last) => {
        if (store.pending !== last.pending) void refresh();
      }),
    [refresh],
  );

  return { items: data ?? [], isLoading, isRefreshing, hasError: failure !== null || isPartial, refresh };
}
