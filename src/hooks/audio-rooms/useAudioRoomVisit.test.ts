import { act, renderHook } from '@testing-library/react-native';

import { MINUTE_MS } from '@/core/time/durations';
import type { AudioRoomRole } from '@/domain/audio-rooms/audioRoom';
import { audioRoomLiveKitService } from '@/services/audio-rooms/audioRoomLiveKitService';
import { joinAudioRoom } from '@/services/audio-rooms/audioRooms';

import { useAudioRoomVisit } from './useAudioRoomVisit';

jest.mock('@/domain/audio-rooms/audioRoom', () => ({ isAudioRoomsFeatureEnabled: () => true }));
jest.mock('@/hooks/shell/useKeepAwake', () => ({ useKeepAwake: () => undefined }));
jest.mock('@/services/audio-rooms/audioRooms', () => ({
  joinAudioRoom: jest.fn(),
  leaveAudioRoom: jest.fn(),
}));
jest.mock('@/services/audio-rooms/audioRoomLiveKitService', () => {
  const state = { connection: 'disconnected', ending: 'lost' };
  return {
    audioRoomLiveKitService: {
      getState: () => state,
      subscribe: () => () => undefined,
      disconnect: async () => undefined,
      releaseMicrophone: async () => undefined,
    },
  };
});

const answer = (code: string) =>
  jest.mocked(joinAudioRoom).mockResolvedValue({ ok: false, error: { code, userMessage: code } } as never);
const useVisit = (myRole: AudioRoomRole | null) => useAudioRoomVisit('r1', { isClosed: false, myRole });
const waitAMinute = () => act(() => jest.advanceTimersByTimeAsync(MINUTE_MS));

it('a member who lost the connection keeps trying to rejoin until the room refuses them', async () => {
  jest.useFakeTimers();
  answer('NETWORK_ERROR');
  renderHook(useVisit, { initialProps: 'speaker' });
  await waitAMinute();
  answer('RLS_DENIED');
  await waitAMinute();
  expect(joinAudioRoom).toHaveBeenCalledTimes(3);
  await waitAMinute();
  expect(joinAudioRoom).toHaveBeenCalledTimes(3);
});

it.each([
  ['lost', 2],
  ['taken_over', 1],
] as const)(
  'when the member disappears from the roster of a device whose connection ended as "%s", it has joined %d times',
  async (ending, joins) => {
    jest.mocked(joinAudioRoom).mockClear();
    Object.assign(audioRoomLiveKitService.getState(), { ending });
    const { rerender } = renderHook(useVisit, { initialProps: 'listener' });
    rerender(null);
    await act(async () => {});
    expect(joinAudioRoom).toHaveBeenCalledTimes(joins);
  },
);
