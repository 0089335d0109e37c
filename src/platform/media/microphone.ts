import { type ComponentType, createElement } from 'react';
import { Platform } from 'react-native';
import { create } from 'zustand';

export type MicrophoneUser = 'voice message' | 'audio room' | 'broadcast' | 'camera';

type Use = { user: MicrophoneUser; close: () => Promise<unknown> };

/**
 * An iPhone has one audio session for the whole app. Each video player, even a muted one, sets it to playback, as does a
 * sound (expo-video: VideoManager.swift, `setAudioSession`; expo-audio: AudioModule.swift, `setAudioMode`). A microphone
 * that is open at that time records silence from then on. So only one of them is in use at a time.
 */
export const isSoundShared = Platform.OS === 'ios';

const useOpenMicrophone = create<{ use: Use | null }>(() => ({ use: null }));

/** Closes the microphone, so that something can be played. Does nothing where both work side by side. */
export async function closeMicrophone(): Promise<void> {
  const { use } = useOpenMicrophone.getState();
  if (!use) return;
  await use.close().catch(() => undefined);
  giveBackMicrophone(use.user);
}

/** Call it before the microphone is opened. `close` also shows the member that it is off. A camera covers all that plays. */
export async function takeMicrophone(
  user: MicrophoneUser,
  close: Use['close'] = async () => undefined,
): Promise<void> {
  if (!isSoundShared) return;
  if (useOpenMicrophone.getState().use?.user !== user) await closeMicrophone();
  useOpenMicrophone.setState({ use: { user, close } });
  // React takes the video players away first.
  await new Promise((resolve) => setTimeout(resolve));
}

export function giveBackMicrophone(user: MicrophoneUser): void {
  if (useOpenMicrophone.getState().use?.user === user) useOpenMicrophone.setState({ use: null });
}

/** Whether videos have to wait for the microphone. */
export const useIsMicrophoneOpen = () => useOpenMicrophone(({ use }) => use !== null);

/** Gives a video no player while the microphone is open. */
export function waitForMicrophone<Props extends object>(Video: ComponentType<Props>) {
  return function WaitingVideo(props: Props) {
    return useIsMicrophoneOpen() ? null : createElement(Video, props);
  };
}
