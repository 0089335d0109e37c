import { fetchEventRoomMedia } from '@/services/event-room/roomMedia';

import { useRoomResource } from './useRoomResource';

/** With an error, the items are those of an earlier read, or the part of this one that arrived. */
export function useEventRoomMedia(eventId: string) {
  const { data, isLoading, failure, isPartial, refresh } = useRoomResource(
    eventId,
    'media',
    fetchEventRoomMedia,
  );
  return { items: data ?? [], isLoading, hasError: failure !== null || isPartial, refresh };
}
