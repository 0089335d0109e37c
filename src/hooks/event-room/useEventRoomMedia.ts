import { useIsFocused } from 'expo-router';
import { useEffect } from 'react';

import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import { fetchEventRoomMedia } from '@/services/event-room/roomMedia';
import { usePendingSceneMediaStore } from '@/stores/media/usePendingSceneMediaStore';

import { useRoomResource } from './useRoomResource';

/** Reloads each minute, because a broadcast may have ended. */
export function useEventRoomMedia(eventId: string, isVisible: boolean) {
  const isFocused = useIsFocused();
  const { data, isLoading, isRefreshing, failure, isPartial, refresh } = useRoomResource(
    eventId,
    'media',
    fetchEventRoomMedia,
    { isInView: isFocused && isVisible, reloadOn: [subscribeToMinuteTicks] },
  );

  // When an upload is published, it is removed from the pending uploads. Reload, because it is now part of the list.
  useEffect(
    () =>
      usePendingSceneMediaStore.subscribe((store, last) => {
        if (store.pending !== last.pending) void refresh();
      }),
    [refresh],
  );

  return { items: data ?? [], isLoading, isRefreshing, hasError: failure !== null || isPartial, refresh };
}
