import { featureFlags } from '@config/featureFlags';
import { buildPulseClip } from '@dev/testing/fixtures/pulse';
import { buildVideoMoment } from '@dev/testing/fixtures/videoMoments';

import type { PulseClipVideo } from '@/domain/pulse/clips/pulseLiveClip';
import { mapVideoMomentToReelVideo } from '@/domain/pulse/video/reelVideos';
import type { YoutubeVideoSignal } from '@/domain/pulse/video/videoSignal';
import { openInAppBrowser } from '@/platform/links/links';

import { openPulseLiveClip, openVideoMomentPlayback, openYoutubeSignalPlayback } from './videoPlayback';
import { consumeYoutubeReelPayload } from './youtubeReelPayload';

jest.mock('@/platform/links/links', () => ({
  openUrl: jest.fn(),
  openInAppBrowser: jest.fn(),
}));

const WATCH_URL = 'https://video.example/watch';
const EMBED_URL = 'https://video.example/embed/goal';
const router = { push: jest.fn() };
const clip = (id: string, youtube: PulseClipVideo) =>
  buildPulseClip(id, { youtube: { videoMomentId: id, youtubeVideoId: id, ...youtube } });
const moment = (id: string, overrides = {}) =>
  buildVideoMoment({ id, youtubeVideoId: id, canEmbed: true, embedUrl: EMBED_URL, ...overrides });
const openedPages = () => jest.mocked(openInAppBrowser).mock.calls.map(([url]) => url);

/** Reads what the reel would play. This works only once, because reading the payload also removes it. */
function readReel() {
  const payload = consumeYoutubeReelPayload();
  return payload && { ...payload, videos: payload.videos.map(({ id }) => id) };
}

beforeEach(() => jest.clearAllMocks());
afterEach(() => jest.restoreAllMocks());

test.each([
  [{ watchUrl: WATCH_URL }, 'external', [WATCH_URL]],
  [{ watchUrl: 'javascript:alert(1)' }, 'story', []],
  [{ watchUrl: 'tel:5551234' }, 'story', []],
])('opening a clip that has only %j returns "%s"', async (addresses, outcome, pages) => {
  const pressed = clip('goal', addresses);
  expect(await openPulseLiveClip(router, pressed, [pressed])).toBe(outcome);
  expect(openedPages()).toEqual(pages);
});

test('a pressed clip opens the reel with all embeddable clips, or its source page if the clip isn’t in the list', async () => {
  const pressed = clip('goal', { embedUrl: EMBED_URL, watchUrl: WATCH_URL });
  const shown = [
    buildPulseClip('photo'),
    clip('linked', { watchUrl: WATCH_URL }),
    clip('save', { embedUrl: EMBED_URL }),
    pressed,
  ];

  expect(await openPulseLiveClip(router, pressed, shown)).toBe('reel');
  expect(router.push).toHaveBeenCalledWith({
    pathname: '/modal/world-cup-highlights-reel',
    params: { index: '1', sourceRail: 'pulse_live_now' },
  });
  expect(readReel()).toEqual({ videos: ['save', 'goal'], initialIndex: 1, sourceRail: 'pulse_live_now' });
  expect(readReel()).toBeNull();

  expect(await openPulseLiveClip(router, pressed, [])).toBe('external');
});

test('a video plays in the reel, on its source page if it can’t be embedded, or in the media viewer if a member uploaded it', async () => {
  const own = moment('own', { canEmbed: false, sourceUrl: WATCH_URL });
  const moments = [own, moment('goal')];

  await openVideoMomentPlayback(router, { moment: moment('goal'), moments, sourceRail: 'event_trending' });
  expect(readReel()).toEqual({ videos: ['goal'], initialIndex: 0, sourceRail: 'event_trending' });
  await openVideoMomentPlayback(router, { moment: own, moments, sourceRail: 'event_trending' });
  expect(openedPages()).toEqual([WATCH_URL]);

  const url = 'https://media.example/fans.mp4';
  const clipOfMember = moment('fans', {
    canEmbed: false,
    isUserGenerated: true,
    playbackUrl: url,
    sourceUrl: url,
  });
  await openVideoMomentPlayback(router, { moment: clipOfMember, moments, sourceRail: 'event_trending' });
  expect(router.push).toHaveBeenLastCalledWith({
    pathname: '/modal/media-viewer',
    params: { url, type: 'video' },
  });
  expect(openedPages()).toHaveLength(1);
});

test('a rail’s new videos play in the reel, and its older ones on their source pages', async () => {
  const signal = (id: string, ageHours: number): YoutubeVideoSignal[] => {
    const video = mapVideoMomentToReelVideo(moment(id, { sourceUrl: WATCH_URL }));
    return video
      ? [{ ...video, publishedAt: new Date(Date.now() - ageHours * 3_600_000).toISOString() }]
      : [];
  };
  const videos = [...signal('old', 25), ...signal('new', 1)];

  for (const video of videos)
    await openYoutubeSignalPlayback(router, { video, videos, sourceRail: 'match_clips' });
  expect(openedPages()).toEqual([WATCH_URL]);
  expect(readReel()).toEqual({ videos: ['new'], initialIndex: 0, sourceRail: 'match_clips' });
});

test('a review-safe build opens neither the reel nor a video page', async () => {
  jest.replaceProperty(featureFlags, 'appStoreReviewSafeContent', true);
  const pressed = clip('goal', { watchUrl: WATCH_URL });
  const embeddable = clip('save', { embedUrl: EMBED_URL });
  await openPulseLiveClip(router, pressed, [pressed]);
  await openPulseLiveClip(router, embeddable, [embeddable]);
  expect(router.push).not.toHaveBeenCalled();
  expect(openedPages()).toEqual([]);
});
