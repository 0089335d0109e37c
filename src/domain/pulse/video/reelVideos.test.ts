import { buildPulseClip } from '@dev/testing/fixtures/pulse';

import { mapPulseClipToReelVideo } from './reelVideos';

test('only a clip that can be embedded becomes a reel video', () => {
  const embedUrl = 'https://video.example/embed/abc';
  const clips = [
    buildPulseClip('photo'),
    buildPulseClip('linked', { youtube: { youtubeVideoId: 'abc' } }),
    buildPulseClip('goal', { youtube: { youtubeVideoId: 'abc', embedUrl, isOfficial: true } }),
  ];

  expect(clips.map(mapPulseClipToReelVideo)).toMatchObject([
    null,
    null,
    { id: 'abc', embedUrl, badge: 'highlight' },
  ]);
});
