import { AudioModule, RecordingPresets, setAudioModeAsync } from 'expo-audio';
import { Platform } from 'react-native';

import type { VoiceRecorder } from './voiceRecorderTypes';

export const canRecordVoice = true;

function openRecorder() {
  const { ios, android, ...preset } = RecordingPresets.HIGH_QUALITY;
  return new AudioModule.AudioRecorder({ ...preset, ...(Platform.OS === 'ios' ? ios : android) });
}

/** Whether Bluetooth headphones with a microphone are connected. Works only on Android. */
export function hasBluetoothHeadset(): boolean {
  return openRecorder()
    .getAvailableInputs()
    .some(({ type }) => type === 'BluetoothSCO');
}

export async function createVoiceRecorder(): Promise<VoiceRecorder> {
  const recorder = openRecorder();

  return {
    async start() {
      await setAudioModeAsync({ allowsRecording: true, playsInSilentMode: true });
      await recorder.prepareToRecordAsync();
      recorder.record();
    },

    // On an iPhone, `getStatus` can still say "recording" after an interruption, and no event reports the interruption
    // (AudioModule.swift, `handleInterruptionBegan`).
    isRecording: () => recorder.isRecording,

    async stop() {
      await recorder.stop();
      // While recording is allowed, iOS plays all sound through the earpiece, so disallow it again. If iOS refuses this
      // during a call, ignore the error, because the recording is complete.
      await setAudioModeAsync({ allowsRecording: false, playsInSilentMode: true }).catch(() => undefined);
      return recorder.uri;
    },
  };
}
