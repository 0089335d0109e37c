import type { Room } from './liveKitTypes';

export type RoomSound = {
  /** Whether the browser waits for a tap before it plays anything. */
  isHeldBack: () => boolean;
  /** Call it from a tap. */
  start: () => Promise<void>;
  stop: () => void;
};

/** A phone plays a room's sound by itself, once it may. */
export function playRoomSound(_room: Room): RoomSound {
  const session = import('@livekit/react-native').then(({ AudioSession }) => AudioSession);
  const start = () => session.then((audio) => audio.startAudioSession());
  void start();
  return {
    isHeldBack: () => false,
    start,
    stop: () => void session.then((audio) => audio.stopAudioSession()),
  };
}
