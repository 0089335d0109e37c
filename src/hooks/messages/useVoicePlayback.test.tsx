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
  let tellAddress = (_address: string) => {};
  jest.mocked(resolveDmMediaPlayableUrl).mockReturnValue(new Promise((resolve) => (tellAddress = resolve)));
  const { result } = renderHook(() => useVoicePlayback({ mediaUrl: 'voice.m4a' }));

  act(() => void result.current.toggle());
  expect(result.current.isLoading).toBe(true);
  act(pauseVoiceMessagePlayback);
  expect(result.current.isLoading).toBe(false);
  await act(async () => tellAddress('https://files.example/voice.m4a'));
  expect(openSound).not.toHaveBeenCalled();
});
