import type * as Adapter from './videoFrames';

const { captureVideoFrames } = jest.requireActual<typeof Adapter>('./videoFrames');

type Listener = (event: object) => void;

/** Like a phone's player: accepts the file immediately, but can read it only a moment later. */
const mockPlayer = {
  listeners: new Map<string, Listener>(),
  duration: 0,
  canRead: true,
  addListener: (name: string, listener: Listener) => mockPlayer.listeners.set(name, listener),
  async replaceAsync(uri: string) {
    mockPlayer.listeners.get('sourceLoad')?.({ videoSource: null, duration: 0 });
    setImmediate(() => {
      const { listeners, canRead } = mockPlayer;
      mockPlayer.duration = 40;
      if (canRead) listeners.get('sourceLoad')?.({ videoSource: { uri }, duration: 40 });
      else listeners.get('statusChange')?.({ status: 'error', error: { message: 'unreadable' } });
    });
  },
  generateThumbnailsAsync: async (times: number[]) => (mockPlayer.duration > 0 ? times : []),
  release: () => undefined,
};
jest.mock('expo-video', () => ({ createVideoPlayer: () => mockPlayer }));
jest.mock('expo-image-manipulator', () => {
  const picture = (frame: number) => ({
    resize: () => picture(frame),
    renderAsync: async () => picture(frame),
    saveAsync: async () => ({ uri: `${frame}.jpg` }),
  });
  return { ImageManipulator: { manipulate: picture }, SaveFormat: {} };
});

test('stills are chosen by the length of the video, which is known only after the file has loaded', async () => {
  const takeHalfway = () => captureVideoFrames('file:///clip.mp4', (seconds) => [seconds / 2], 720);
  expect(await takeHalfway()).toEqual(['20.jpg']);

  Object.assign(mockPlayer, { duration: 0, canRead: false });
  await expect(takeHalfway()).rejects.toThrow('unreadable');
});
