import type { CameraHandle } from '@/platform/media/camera/cameraTypes';

import { createClipRecorder } from './clipRecorder';

beforeEach(() => {
  jest.useFakeTimers();
  global.requestAnimationFrame = (callback) => setTimeout(callback, 16) as unknown as number;
});
afterEach(() => jest.useRealTimers());

function setUp({ isReady = true, mayUseMicrophone = true, isSaved = true } = {}) {
  const outcomes: string[] = [];
  let save = () => undefined as void;
  const camera: CameraHandle = {
    takePicture: async () => undefined,
    record: (maxSeconds) =>
      new Promise((resolve) => {
        save = () => resolve(isSaved ? { uri: 'file://clip.mp4' } : undefined);
        setTimeout(save, maxSeconds * 1000);
      }),
    stopRecording: () => save(),
  };
  const recorder = createClipRecorder(
    {
      mode: 'scene',
      getReadyCamera: () => (isReady ? camera : null),
      requestMicPermission: async () => mayUseMicrophone,
      onVideoCaptured: (uri) => outcomes.push(uri),
      onVideoFailed: (message) => outcomes.push(message),
    },
    (phase) => outcomes.push(phase),
  );
  return { recorder, outcomes, wait: (seconds: number) => jest.advanceTimersByTimeAsync(seconds * 1000) };
}

test('a clip ends when it is stopped, and by itself at its limit', async () => {
  const { recorder, outcomes, wait } = setUp();
  for (const stopsAfter of [3, 20]) {
    void recorder.start();
    await wait(stopsAfter);
    if (stopsAfter < 15) recorder.stop();
    await wait(0);
    expect(outcomes.splice(0)).toEqual(['preparing', 'recording', 'file://clip.mp4', 'idle']);
  }
});

test('a recording that is stopped too early or cancelled leaves no clip and no message', async () => {
  const { recorder, outcomes, wait } = setUp();
  void recorder.start();
  await wait(0.1);
  recorder.stop();
  await wait(5);
  expect(outcomes.splice(0)).toEqual(['preparing', 'idle']);

  void recorder.start();
  await wait(1);
  recorder.cancel();
  await wait(20);
  expect(outcomes).toEqual(['preparing', 'recording', 'idle']);
});

test.each([
  [{ mayUseMicrophone: false }, 'Microphone access is needed to record video.'],
  [{ isReady: false }, 'Camera is still getting ready. Try again.'],
  [{ isSaved: false }, 'Recording did not save. Try again.'],
])('with %j, the member sees "%s" instead of a clip', async (circumstances, message) => {
  const { recorder, outcomes, wait } = setUp(circumstances);
  void recorder.start();
  await wait(20);
  expect(outcomes).toContain(message);
  expect(outcomes.at(-1)).toBe('idle');
});
