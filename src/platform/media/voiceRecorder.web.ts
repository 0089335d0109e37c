import type { VoiceRecorder } from './voiceRecorderTypes';

// The first supported type is used. iPhones can't play WebM, and recordings aren't converted later.
const AUDIO_TYPES = ['audio/mp4;codecs=mp4a.40.2', 'audio/mp4;codecs=opus', 'audio/mp4'];

const audioType =
  typeof MediaRecorder === 'undefined'
    ? undefined
    : AUDIO_TYPES.find((type) => MediaRecorder.isTypeSupported(type));

/** Continue after this time, in case that a browser never reports the start. */
const LONGEST_START_MS = 3000;

export const canRecordVoice = audioType !== undefined;

export async function createVoiceRecorder(): Promise<VoiceRecorder> {
  const sound = await navigator.mediaDevices.getUserMedia({ audio: true });
  // A recorder records silence when the microphone is unplugged, muted by the system or no longer allowed.
  const isSilent = () => sound.getTracks().some(({ readyState, muted }) => muted || readyState === 'ended');
  const recorder = new MediaRecorder(sound, { mimeType: audioType });
  const parts: Blob[] = [];
  recorder.addEventListener('dataavailable', ({ data }) => parts.push(data));
  const stopped = new Promise<void>((resolve) => {
    recorder.addEventListener('stop', () => resolve());
  });

  return {
    // The first sound can arrive a second or two late, for example from Bluetooth headphones. So wait for it. Otherwise,
    // the member's first words would be missing.
    async start() {
      const started = new Promise((resolve) => {
        recorder.addEventListener('start', resolve, { once: true });
        setTimeout(resolve, LONGEST_START_MS);
      });
      recorder.start();
      await started;
    },
    isRecording: () => recorder.state === 'recording' && !isSilent(),

    async stop() {
      if (recorder.state !== 'inactive') {
        recorder.stop();
        await stopped;
      }
      for (const track of sound.getTracks()) track.stop();
      const recording = new Blob(parts, { type: 'audio/mp4' });
      return recording.size > 0 ? URL.createObjectURL(recording) : null;
    },
  };
}
