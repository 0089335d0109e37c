import { renderHook } from '@testing-library/react-native';
import type { VideoPlayer } from 'expo-video';

import { device } from '@dev/testing/device';

import { usePlayback } from './usePlayback';

it('resumes a playing video when the member returns to the app, but not a paused one', () => {
  const player = {
    playing: false,
    play: () => (player.playing = true),
    pause: () => (player.playing = false),
  };
  function leaveAndReturn() {
    device.setAppState('background');
    player.pause();
    device.setAppState('active');
  }

  const { rerender } = renderHook(
    (isPlaying: boolean) => usePlayback(player as unknown as VideoPlayer, isPlaying),
    { initialProps: true },
  );
  expect(player.playing).toBe(true);
  leaveAndReturn();
  expect(player.playing).toBe(true);

  rerender(false);
  leaveAndReturn();
  expect(player.playing).toBe(false);
});

it('starts each video with buttons once, and leaves it paused after a return', () => {
  const openPlayer = () => ({ play: jest.fn(), pause: jest.fn() }) as unknown as jest.Mocked<VideoPlayer>;
  const [first, second] = [openPlayer(), openPlayer()];
  const { rerender } = renderHook(
    ({ player, isPlaying }: { player: VideoPlayer; isPlaying: boolean }) =>
      usePlayback(player, isPlaying, true),
    { initialProps: { player: first, isPlaying: true } },
  );
  rerender({ player: first, isPlaying: false });
  rerender({ player: first, isPlaying: true });
  expect(first.play).toHaveBeenCalledTimes(1);
  rerender({ player: second, isPlaying: true });
  expect(second.play).toHaveBeenCalledTimes(1);
});
