import { createDebounce } from '@/core/async/debounce';
import { nowIso } from '@/core/time/instants';
import { type AudioRoomParticipant, isAudioRoomsFeatureEnabled } from '@/domain/audio-rooms/audioRoom';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useScopedRead } from '@/hooks/reads/useScopedRead';
import { audioRoomLiveKitService as media } from '@/services/audio-rooms/audioRoomLiveKitService';
import {
  fetchAudioRoomById,
  fetchAudioRoomParticipants,
  followAudioRoom,
  followAudioRoomRoster,
  updateAudioRoomSeat,
} from '@/services/audio-rooms/audioRooms';
import { showToast } from '@/stores/shell/useAppToastStore';

const NOBODY: AudioRoomParticipant[] = [];
const QUIET_MS = 150;
const LONGEST_MS = 1000;

const scopeOf = (roomId: string) => (isAudioRoomsFeatureEnabled() && roomId ? `audio-room:${roomId}` : null);

export function useAudioRoom(roomId: string) {
  const viewerId = useSessionOwnerId();

  function follow(readAgain: () => void) {
    // In a full room, many people join and leave at the same moment, so their changes are read together.
    const debounce = createDebounce(readAgain, QUIET_MS, LONGEST_MS);
    const stop = followAudioRoomRoster(roomId, debounce.touch);
    return () => {
      stop();
      debounce.cancel();
    };
  }

  const { data, isLoading, error, reload, change } = useScopedRead(
    scopeOf(roomId),
    () => fetchAudioRoomParticipants(roomId),
    { reloadOn: [follow] },
  );
  const participants = data ?? NOBODY;
  const me = participants.find(({ userId }) => userId === viewerId);

  const showHand = (isRaised: boolean) =>
    change((roster) =>
      roster.map((seat) =>
        seat.userId === viewerId ? { ...seat, handRaisedAt: isRaised ? nowIso() : null } : seat,
      ),
    );

  async function setHandRaised(isRaised: boolean): Promise<void> {
    showHand(isRaised);
    const result = await updateAudioRoomSeat(roomId, { handRaised: isRaised });
    if (result.ok) return;
    showHand(!isRaised);
    showToast(result.error.userMessage);
    void reload();
  }

  return {
    participants,
    isLoading,
    error,
    myRole: me?.role ?? null,
    myHandRaised: Boolean(me?.handRaisedAt),
    refresh: reload,
    setHandRaised,
  };
}

/**
 * Reads the room again when its sound is disconnected. The live feed might not report the end of the room, because
 * the viewer may no longer be allowed to read the room's row.
 */
function followSoundEnd(readAgain: () => void) {
  let last = media.getState().connection;
  return media.subscribe(() => {
    const { connection } = media.getState();
    if (connection === 'disconnected' && last !== connection) readAgain();
    last = connection;
  });
}

export function useAudioRoomStatus(roomId: string) {
  const { data, isLoading, error, reload } = useScopedRead(
    scopeOf(roomId),
    () => fetchAudioRoomById(roomId),
    { reloadOn: [(readAgain) => followAudioRoom(roomId, readAgain), followSoundEnd] },
  );
  const notFound = error?.code === 'NOT_FOUND' || error?.code === 'RLS_DENIED';
  return {
    room: data ?? null,
    isLoading,
    notFound,
    hasFailed: error !== undefined && !notFound,
    refresh: reload,
  };
}
