import { PermissionsAndroid, Platform } from 'react-native';

import { hasBluetoothHeadset } from '../media/voiceRecorder';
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

/** Android lets a call reach Bluetooth headphones only with a permission, so it asks whoever wears some. */
async function askForHeadphones(): Promise<void> {
  const { BLUETOOTH_CONNECT } = PermissionsAndroid.PERMISSIONS;
  const needsPermission = Platform.OS === 'android' && Platform.Version >= 31;
  if (needsPermission && hasBluetoothHeadset()) await PermissionsAndroid.request(BLUETOOTH_CONNECT);
}

async function startSession(isCall: boolean) {
  const { AndroidAudioTypePresets, AudioSession } = await import('@livekit/react-native');
  const audioTypeOptions = AndroidAudioTypePresets[isCall ? 'communication' : 'media'];
  await AudioSession.configureAudio({ android: { audioTypeOptions } });
  if (isCall) await askForHeadphones().catch(() => undefined);
  await AudioSession.startAudioSession();
  return AudioSession;
}

/**
 * A phone plays a room's sound by itself, once it may. Call it before the room connects. Whoever only listens hears it as
 * they hear music: on any headphones, and as loud as they like.
 */
export function playRoomSound(_room: Room, isCall: boolean): RoomSound {
  const session = startSession(isCall);
  return {
    isHeldBack: () => false,
    start: () => session.then(() => undefined),
    stop: () => void session.then((audio) => audio.stopAudioSession()),
  };
}
