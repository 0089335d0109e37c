import { Platform } from 'react-native';

import type { Room } from './liveKitTypes';

export type RoomSound = {
  /** Whether the browser waits for a tap before it plays anything. */
  isHeldBack: () => boolean;
  /** Call it from a tap. */
  start: () => Promise<void>;
  stop: () => void;
};

/** Android silences whoever has left the app, unless a service of its own goes on there. */
export const stopsInBackground = Platform.OS === 'android';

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
