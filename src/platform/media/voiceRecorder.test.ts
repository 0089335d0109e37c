import type * as Adapter from './voiceRecorder.web';

test('a browser’s recording has ended once its microphone is muted or gone', async () => {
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
  expect(recorder.isRecording()).toBe(true);
  microphone.muted = true;
  expect(recorder.isRecording()).toBe(false);
  Object.assign(microphone, { muted: false, readyState: 'ended' });
  expect(recorder.isRecording()).toBe(false);
});
