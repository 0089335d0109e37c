/*
 * Covers the moments around loading a voice message's address: an interruption while it loads, and
 * a second request at the press. The sound player and the address service are mocked, while the
 * registry of the active playback is real, so a pause reaches the hook as it would in the app.
 */
import { act, renderHook } from '@testing-library/react-native';

import { openSound } from '@/platform/media/soundPlayer';
import { resolveDmMediaPlayableUrl } from '@/services/messages/playableMediaUrl';
import { pauseVoiceMessagePlayback } from '@/services/messages/voicePlayback';

import { useVoicePlayback } from './useVoicePlayback';

jest.mock('@/platform/media/soundPlayer', () => ({ openSound: jest.fn() }));
jest.mock('@/services/messages/playableMediaUrl', () => ({
  dmMediaUrlNeedsSigning: () => true,
  resolveDmMediaPlayableUrl: jest.fn(),
}));

it('a voice message does not start if something else began to play while its address was loading', async () => {
  // Holds the address back until the test hands it over.
  let tellAddress = (_address: string) => {};
  jest.mocked(resolveDmMediaPlayableUrl).mockReturnValue(new Promise((resolve) => (tellAddress = resolve)));
  const { result } = renderHook(() => useVoicePlayback({ mediaUrl: 'voice.m4a' }));

  act(() => void result.current.toggle());
  expect(result.current.isLoading).toBe(true);
  act(pauseVoiceMessagePlayback);
  expect(result.current.isLoading).toBe(false);
  // The pause has cleared the newest press, so `toggle` stops at its check when this address
  // arrives.
  await act(async () => tellAddress('https://files.example/voice.m4a'));
  expect(openSound).not.toHaveBeenCalled();
});

it('a voice message gets a new address at each press, because the one from the chat’s opening may have expired', async () => {
  // Answers any request made when the hook is rendered. The press below must use the address with
  // token 2, not this one.
  jest.mocked(resolveDmMediaPlayableUrl).mockResolvedValue('https://files.example/voice.m4a?token=1');
  const { result } = renderHook(() => useVoicePlayback({ mediaUrl: 'voice.m4a' }));
  await act(async () => {});

  jest.mocked(resolveDmMediaPlayableUrl).mockResolvedValue('https://files.example/voice.m4a?token=2');
  jest.mocked(openSound).mockReturnValue({ play: jest.fn(), pause: jest.fn(), close: jest.fn() } as never);
  await act(async () => void result.current.toggle());
  expect(openSound).toHaveBeenCalledWith('https://files.example/voice.m4a?token=2', expect.any(Function));
});
