import { featureFlags } from '@config/featureFlags';
import { buildPulseClip } from '@dev/testing/fixtures/pulse';

import type { PulseClipVideo } from '@/domain/pulse/clips/pulseLiveClip';
import { openInAppBrowser } from '@/platform/links/links';

import { openPulseLiveClip } from './videoPlayback';

jest.mock('@/platform/links/links', () => ({
  canOpenUrl: async () => true,
  openUrl: jest.fn(),
  openInAppBrowser: jest.fn(),
}));

const WATCH_URL = 'https://video.example/watch';
const EMBED_URL = 'https://video.example/embed/goal';
const video = (youtube: PulseClipVideo) =>
  buildPulseClip('goal', { youtube: { videoMomentId: 'goal', youtubeVideoId: 'goal', ...youtube } });
const openedPages = () => jest.mocked(openInAppBrowser).mock.calls.map(([url]) => url);

beforeEach(() => jest.mocked(openInAppBrowser).mockClear());
afterEach(() => jest.restoreAllMocks());

test.each([
  [{ watchUrl: WATCH_URL, embedUrl: EMBED_URL }, 'external', [WATCH_URL]],
  [{ embedUrl: EMBED_URL }, 'external', [EMBED_URL]],
  [{ watchUrl: 'javascript:alert(1)' }, 'story', []],
  [{ watchUrl: 'tel:5551234' }, 'story', []],
])('a video at %j is played as %s', async (addresses, outcome, pages) => {
  expect(await openPulseLiveClip(video(addresses))).toBe(outcome);
  expect(openedPages()).toEqual(pages);
});

test('a review-safe build opens no video page', async () => {
  jest.replaceProperty(featureFlags, 'appStoreReviewSafeContent', true);
  await openPulseLiveClip(video({ watchUrl: WATCH_URL }));
  expect(openedPages()).toEqual([]);
});
