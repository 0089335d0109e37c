import type * as Adapter from './voiceRecorder.web';

test('a browser’s recording goes on after a short mute, and ends once its microphone stays muted or is gone', async () => {
  const microphone = { readyState: 'live', muted: false, stop: () => undefined };
  class Recorder extends EventTarget {
    static readonly isTypeSupported = () => true;
    state = 'inactive';
    start() {
      this.state = 'recording';
      this.dispatchEvent(new Event('start'));
    }
  }
  const mediaDevices = { getUserMedia: async () => ({ getTracks: () => [microphone] }) };
  Object.assign(globalThis, { MediaRecorder: Recorder });
  Object.defineProperty(globalThis, 'navigator', { value: { mediaDevices } });

  const { createVoiceRecorder } = jest.requireActual<typeof Adapter>('./voiceRecorder.web');
  const recorder = await createVoiceRecorder();
  await recorder.start();
  jest.useFakeTimers();
  microphone.muted = true;
  jest.advanceTimersByTime(3000);
  expect(recorder.isRecording()).toBe(true);
  microphone.muted = false;
  expect(recorder.isRecording()).toBe(true);
  microphone.muted = true;
  jest.advanceTimersByTime(6000);
  expect(recorder.isRecording()).toBe(false);
  Object.assign(microphone, { muted: false, readyState: 'ended' });
  expect(recorder.isRecording()).toBe(false);
  jest.useRealTimers();
});
