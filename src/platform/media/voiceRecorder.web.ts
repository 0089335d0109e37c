import type { VoiceRecorder } from './voiceRecorderTypes';

// The first supported type is used. iPhones can't play WebM, and recordings aren't converted later.
const AUDIO_TYPES = ['audio/mp4;codecs=mp4a.40.2', 'audio/mp4;codecs=opus', 'audio/mp4'];

const audioType =
  typeof MediaRecorder === 'undefined'
    ? undefined
    : AUDIO_TYPES.find((type) => MediaRecorder.isTypeSupported(type));

/** Continue after this time, in case that a browser never reports the start. */
const LONGEST_START_MS = 3000;
// The system mutes the microphone for a moment while a headset is switched or a phone call rings.
const LONGEST_MUTE_AT_START_MS = 1500;
const LONGEST_MUTE_MS = 5000;

export const canRecordVoice = audioType !== undefined;

const waitFor = (target: EventTarget, event: string, longestMs: number) =>
  new Promise((resolve) => {
    target.addEventListener(event, resolve, { once: true });
    setTimeout(resolve, longestMs);
  });

export async function createVoiceRecorder(): Promise<VoiceRecorder> {
  const sound = await navigator.mediaDevices.getUserMedia({ audio: true });
  const recorder = new MediaRecorder(sound, { mimeType: audioType });
  const parts: Blob[] = [];
  recorder.addEventListener('dataavailable', ({ data }) => parts.push(data));
  const stopped = new Promise<void>((resolve) => {
    recorder.addEventListener('stop', () => resolve());
  });

  // A recorder records silence when the microphone is unplugged, muted by the system or no longer allowed.
  let lastHeardAt = 0;
  function canHear() {
    const microphones = sound.getTracks();
    if (microphones.every(({ muted }) => !muted)) lastHeardAt = Date.now();
    const isGone = microphones.some(({ readyState }) => readyState === 'ended');
    return !isGone && Date.now() - lastHeardAt < LONGEST_MUTE_MS;
  }

  return {
    // The first sound can arrive a second or two late, for example from Bluetooth headphones. So wait for it. Otherwise,
    // the member's first words would be missing.
    async start() {
      const muted = sound.getTracks().find((microphone) => microphone.muted);
      if (muted) await waitFor(muted, 'unmute', LONGEST_MUTE_AT_START_MS);
      const started = waitFor(recorder, 'start', LONGEST_START_MS);
      recorder.start();
      await started;
      canHear();
    },
    isRecording: () => recorder.state === 'recording' && canHear(),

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
