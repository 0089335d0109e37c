import { createVoiceRecorder } from '@/platform/media/voiceRecorder';
import { registerActiveVoicePlayback } from '@/services/messages/voicePlayback';

import { startVoiceSession } from './voiceSession';

jest.mock('@/platform/media/voiceRecorder', () => ({ createVoiceRecorder: jest.fn() }));

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

function connectMicrophone(start = async () => undefined as void) {
  const stop = jest.fn(async () => 'file://voice.m4a');
  const isRecording = jest.fn(() => true);
  jest.mocked(createVoiceRecorder).mockResolvedValue({ start, stop, isRecording });
  return { stop, isRecording };
}

test('a recording stops automatically after a minute, and can still be sent later', async () => {
  const { stop } = connectMicrophone();
  const elapsed: number[] = [];
  const session = await startVoiceSession((ms) => elapsed.push(ms));
  jest.advanceTimersByTime(59_900);
  expect(stop).not.toHaveBeenCalled();
  jest.advanceTimersByTime(60_000);
  expect(elapsed.at(-1)).toBe(60_000);
  expect(await session.finish()).toEqual({ uri: 'file://voice.m4a', durationMs: 60_000 });
  expect(stop).toHaveBeenCalledTimes(1);
});

test('a recording ends when a voice message is played, and can still be sent', async () => {
  const { stop } = connectMicrophone();
  const session = await startVoiceSession(() => undefined);
  jest.advanceTimersByTime(3000);
  registerActiveVoicePlayback(() => undefined);
  await jest.advanceTimersByTimeAsync(3000);
  expect(stop).toHaveBeenCalledTimes(1);
  expect(await session.finish()).toEqual({ uri: 'file://voice.m4a', durationMs: 3000 });
});

test('a recording ends when a call interrupts it, and can still be sent', async () => {
  const { isRecording } = connectMicrophone();
  const elapsed: number[] = [];
  const session = await startVoiceSession((ms) => elapsed.push(ms));
  jest.advanceTimersByTime(3000);
  isRecording.mockReturnValue(false);
  await jest.advanceTimersByTimeAsync(60_000);
  expect(elapsed.at(-1)).toBe(3200);
  expect(await session.finish()).toEqual({ uri: 'file://voice.m4a', durationMs: 3200 });
});

test('a microphone that does not start is released', async () => {
  const { stop } = connectMicrophone(() => Promise.reject(new Error('in use')));
  await expect(startVoiceSession(() => undefined)).rejects.toThrow('in use');
  expect(stop).toHaveBeenCalledTimes(1);
});
