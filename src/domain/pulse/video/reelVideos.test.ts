/*
 * Checks two ways into the reel: from a pulse clip and from the text in the reel's address. In
 * both, input that can't be played must disappear instead of causing an error.
 */
import { buildPulseClip } from '@dev/testing/fixtures/pulse';

import { mapPulseClipToReelVideo, readReelVideos } from './reelVideos';

test('only a clip that can be embedded becomes a reel video', () => {
  const embedUrl = 'https://video.example/embed/abc';
  // The `linked` clip has a video id but no embed link, which isn't enough.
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

test('a reel’s address can’t set the links of its videos, and needs valid YouTube ids', () => {
  const named = (youtubeVideoId?: string) => ({ id: 'a', youtubeVideoId, watchUrl: 'https://evil.example' });
  // Only the first entry survives: the others have a malformed id, no id, and no record at all.
  const text = JSON.stringify([named('dQw4w9WgXcQ'), named('"});alert(1)'), named(), null]);
  expect(readReelVideos(text)).toMatchObject([
    { youtubeVideoId: 'dQw4w9WgXcQ', watchUrl: 'https://www.youtube.com/watch?v=dQw4w9WgXcQ' },
  ]);
  expect(['{}', 'not json', undefined].flatMap(readReelVideos)).toEqual([]);
});
