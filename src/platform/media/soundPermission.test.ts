import type { VideoView } from 'expo-video';

import { turnOnSound } from './soundPermission.web';

/** Like Chrome, refuses to play with sound unless a press turned it on. */
function openVideo() {
  const video = { muted: true, isPlaying: true, isPressed: false };
  const view = {
    nativeRef: {
      current: {
        get paused() {
          return !video.muted && !video.isPressed;
        },
        play: async () => {
          video.isPlaying = video.muted || video.isPressed;
          if (!video.isPlaying) throw new DOMException('No press', 'NotAllowedError');
        },
      },
    },
  } as unknown as VideoView;
  return { video, stop: turnOnSound(view, (isMuted) => void (video.muted = isMuted)) };
}

const settle = () => new Promise(setImmediate);

beforeEach(() => Object.assign(globalThis, { window: new EventTarget() }));

it('a video that may not start with sound plays silently until the next press', async () => {
  const { video } = openVideo();
  await settle();
  expect(video).toMatchObject({ muted: true, isPlaying: true });

  video.isPressed = true;
  window.dispatchEvent(new Event('click'));
  expect(video.muted).toBe(false);
});

it('a video that was paused in the meantime isn’t started again', async () => {
  const { video, stop } = openVideo();
  stop();
  await settle();
  expect(video.isPlaying).toBe(false);
});
