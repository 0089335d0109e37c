import { featureFlags } from '@config/featureFlags';
import { buildPulseClip } from '@dev/testing/fixtures/pulse';

import type { PulseClipVideo } from '@/domain/pulse/clips/pulseLiveClip';

import { consumeYoutubeReelPayload, openPulseLiveClip, YOUTUBE_REEL_MODAL_PATH } from './videoPlayback';

jest.mock('@/platform/links', () => ({
  canOpenUrl: async () => true,
  openUrl: jest.fn(),
  openInAppBrowser: jest.fn(),
}));

const video = (id: string, youtube: PulseClipVideo) =>
  buildPulseClip(id, { youtube: { videoMomentId: id, youtubeVideoId: id, ...youtube } });
const embeddable = video('goal', { embedUrl: 'https://video.example/embed/goal' });
const router = { push: jest.fn() };

beforeEach(() => router.push.mockClear());
afterEach(() => jest.restoreAllMocks());

test.each([
  ['https://video.example/watch', 'external'],
  ['javascript:alert(1)', 'story'],
  ['tel:5551234', 'story'],
])('a video that cannot be embedded, at %s, is played as %s', async (watchUrl, outcome) => {
  const clip = video('away', { watchUrl });
  expect(await openPulseLiveClip(router, clip, [clip])).toBe(outcome);
  expect(router.push).not.toHaveBeenCalled();
});

test('the reel is handed only what it can embed, once', async () => {
  await openPulseLiveClip(router, embeddable, [buildPulseClip('photo'), video('away', {}), embeddable]);

  const params = { index: '0', sourceRail: 'pulse_live_now' };
  expect(router.push).toHaveBeenCalledWith({ pathname: YOUTUBE_REEL_MODAL_PATH, params });
  expect(consumeYoutubeReelPayload()).toMatchObject({ videos: [{ id: 'goal' }], initialIndex: 0 });
  expect(consumeYoutubeReelPayload()).toBeNull();
});

test('a review-safe build opens no reel', async () => {
  jest.replaceProperty(featureFlags, 'appStoreReviewSafeContent', true);
  await openPulseLiveClip(router, embeddable, [embeddable]);
  expect(router.push).not.toHaveBeenCalled();
});
