import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import { useRoomResource } from '@/hooks/event-room/useRoomResource';
import { fetchActiveAudioRoomsForEvent } from '@/services/audio-rooms/audioRooms';

/** The audio rooms that are open in an event's room. They are read again each minute, and at each return to them. */
export function useEventRoomAudioRooms(eventId: string, isInView: boolean) {
  const { data, isLoading, failure, refresh } = useRoomResource(
    eventId,
    'audioRooms',
    fetchActiveAudioRoomsForEvent,
    { isInView, again: [subscribeToMinuteTicks] },
  );
  return { rooms: data ?? [], isLoading, error: failure, refresh };
}
