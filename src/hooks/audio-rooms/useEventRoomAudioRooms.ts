import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import { useRoomResource } from '@/hooks/event-room/useRoomResource';
import { fetchActiveAudioRoomsForEvent } from '@/services/audio-rooms/audioRooms';

export function useEventRoomAudioRooms(eventId: string, isInView: boolean) {
  const { data, isLoading, failure, refresh } = useRoomResource(
    eventId,
    'audioRooms',
    fetchActiveAudioRoomsForEvent,
    { isInView, reloadOn: [subscribeToMinuteTicks] },
  );
  return { rooms: data ?? [], isLoading, error: failure, refresh };
}
