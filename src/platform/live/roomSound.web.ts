import type { RemoteTrack, Room } from './liveKitTypes';
import type { RoomSound } from './roomSound';

export const stopsInBackground = false;

export function playRoomSound(room: Room): RoomSound {
  const playing = new Set<RemoteTrack>();

  const play = (track: RemoteTrack) => {
    if (track.kind !== 'audio') return;
    playing.add(track);
    track.attach();
  };
  const silence = (track: RemoteTrack) => {
    if (playing.delete(track)) track.detach();
  };

  for (const participant of room.remoteParticipants.values()) {
    for (const { track } of participant.trackPublications.values()) if (track) play(track);
  }
  room.on('trackSubscribed', play).on('trackUnsubscribed', silence);

  return {
    isHeldBack: () => !room.canPlaybackAudio,
    start: () => room.startAudio(),
    stop() {
      room.off('trackSubscribed', play).off('trackUnsubscribed', silence);
      for (const track of playing) silence(track);
    },
  };
}
