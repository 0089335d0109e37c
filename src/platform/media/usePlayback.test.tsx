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
