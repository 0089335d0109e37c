/*
 * Follows a clip from a row or a Pulse highlight to the stories and the feed posts. The clock is
 * frozen at `PULSE_NOW`, because the expiry of a story is judged against the current time.
 */
import { buildPulseClip, inMinutes, PULSE_NOW } from '@dev/testing/fixtures/pulse';

import { mapBackendClipToPulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import { mapPulseUserMediaClipsToFeedPosts } from '@/domain/pulse/pools/userMedia';

import { mapPulseLiveClipsToStories } from './clipStories';
import { buildFollowingStoriesPipeline } from './followingStories';

beforeAll(() => jest.useFakeTimers({ now: PULSE_NOW }));

test('a highlight in Pulse is also shown as a story only if a member posted it', () => {
  // Three rows meet two highlights: `goal` gives way to its highlight, `toast` stays because a
  // member posted it, and `song` stays because no highlight repeats it.
  const clipRows = ['goal', 'toast', 'song'].map((id) => ({ id, createdAt: inMinutes(-5) }));
  // A clip without a content kind or an author wasn't posted by a member.
  const liveHighlightClips = [
    buildPulseClip('clip_goal', { contentKind: undefined }),
    buildPulseClip('clip_toast'),
  ];
  const stories = buildFollowingStoriesPipeline({ clipRows, liveHighlightClips });
  expect(stories.map(({ clipId }) => clipId)).toEqual(['toast', 'song']);
});

test.each(['story', 'clip'])('a %s shows only its author’s own words', (content_kind) => {
  const media = {
    id: 'a',
    media_url: 'https://media.example/a.jpg',
    content_kind,
    created_at: inMinutes(-5),
  };
  // The `?? []` drops a null result, so a row that the mapper rejects would show up below as a
  // list that is too short.
  const clips = [null, 'Sunset'].flatMap(
    (caption) => mapBackendClipToPulseLiveClip({ ...media, caption }) ?? [],
  );
  expect(mapPulseLiveClipsToStories(clips).map(({ caption }) => caption)).toEqual([undefined, 'Sunset']);
  expect(mapPulseUserMediaClipsToFeedPosts(clips).map(({ bodyText }) => bodyText)).toEqual([
    undefined,
    'Sunset',
  ]);
});
