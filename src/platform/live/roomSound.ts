import { PermissionsAndroid, Platform } from 'react-native';

import { hasBluetoothHeadset } from '../media/voiceRecorder';
import type { Room } from './liveKitTypes';

export type RoomSound = {
  /** Whether the browser blocks the sound until the member taps the page. */
  isHeldBack: () => boolean;
  /** Starts blocked sound. Call this from a tap. */
  start: () => Promise<void>;
  stop: () => void;
};

/** Android stops the sound of an app in the background, unless the app runs a foreground service. This app has none. */
export const stopsInBackground = Platform.OS === 'android';

/**
 * A call can use Bluetooth headphones on Android only with a permission. Asks for it only if the member wears such
 * headphones.
 */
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
 * Starts the audio session in which the phone plays the room's sound. Call this before the room connects. Members who
 * only listen hear the sound like music: through any headphones, and at the volume for media.
 */
export function playRoomSound(_room: Room, isCall: boolean): RoomSound {
  const session = startSession(isCall);
  return {
    isHeldBack: () => false,
    start: () => session.then(() => undefined),
    stop: () => void session.then((audio) => audio.stopAudioSession()),
  };
}
