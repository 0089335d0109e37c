import type { VoiceRecorder } from './voiceRecorderTypes';

// The first supported type is used. iPhones can't play WebM, and recordings aren't converted later.
const AUDIO_TYPES = ['audio/mp4;codecs=mp4a.40.2', 'audio/mp4;codecs=opus', 'audio/mp4'];

const audioType =
  typeof MediaRecorder === 'undefined'
    ? undefined
    : AUDIO_TYPES.find((type) => MediaRecorder.isTypeSupported(type));

export const canRecordVoice = audioType !== undefined;

export async function createVoiceRecorder(): Promise<VoiceRecorder> {
  const sound = await navigator.mediaDevices.getUserMedia({ audio: true });
  const recorder = new MediaRecorder(sound, { mimeType: audioType });
  const parts: Blob[] = [];
  recorder.addEventListener('dataavailable', ({ data }) => parts.push(data));
  const stopped = new Promise<void>((resolve) => {
    recorder.addEventListener('stop', () => resolve());
  });

  return {
    start: async () => recorder.start(),
    isRecording: () => recorder.state === 'recording',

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
