import { type ComponentType, createElement } from 'react';
import { Platform } from 'react-native';
import { create } from 'zustand';

import type { VoiceRecorder } from './voiceRecorderTypes';

/** Each voice message has its own recorder. A new recorder can start while the previous one is still closing. */
export type MicrophoneUser = 'audio room' | 'broadcast' | 'camera' | VoiceRecorder;

/**
 * How long to wait until the video players are gone. React unmounts them immediately, but expo-video can still be
 * changing the audio session for one of them. That takes up to 70 ms (VideoManager.swift,
 * `setAppropriateAudioSessionOrWarn`).
 */
const PLAYERS_LEAVE_MS = 100;

type Use = { user: MicrophoneUser; close: () => Promise<unknown> };

/**
 * iOS has one audio session for the whole app. Each video player, even a muted one, switches the session to playback,
 * and so does a sound (expo-video: VideoManager.swift, `setAudioSession`; expo-audio: AudioModule.swift,
 * `setAudioMode`). A microphone that is open at that moment records silence from then on. So the microphone and the
 * players are never used at the same time.
 */
export const isSoundShared = Platform.OS === 'ios';

const useOpenMicrophone = create<{ use: Use | null }>(() => ({ use: null }));

export const isMicrophoneClosed = () => useOpenMicrophone.getState().use === null;

/** Closes the microphone, so that something can be played. Does nothing on devices where both work at the same time. */
export async function closeMicrophone(): Promise<void> {
  const { use } = useOpenMicrophone.getState();
  if (!use) return;
  await use.close().catch(() => undefined);
  giveBackMicrophone(use.user);
}

/**
 * Call this before opening the microphone. `close` must also show the member that the microphone is off. A camera needs
 * no `close`, because its screen covers everything that plays.
 */
export async function takeMicrophone(
  user: MicrophoneUser,
  close: Use['close'] = async () => undefined,
): Promise<void> {
  if (!isSoundShared) return;
  const { use: last } = useOpenMicrophone.getState();
  // Set this before the wait. Otherwise a camera that closes during the wait could not give the microphone back.
  useOpenMicrophone.setState({ use: { user, close } });
  if (last && last.user !== user) await last.close().catch(() => undefined);
  await new Promise((resolve) => setTimeout(resolve, PLAYERS_LEAVE_MS));
}

export function giveBackMicrophone(user: MicrophoneUser): void {
  if (useOpenMicrophone.getState().use?.user === user) useOpenMicrophone.setState({ use: null });
}

export const useIsMicrophoneOpen = () => useOpenMicrophone(({ use }) => use !== null);

export function waitForMicrophone<Props extends object>(Video: ComponentType<Props>) {
  return function WaitingVideo(props: Props) {
    return useIsMicrophoneOpen() ? null : createElement(Video, props);
  };
}
