import { buildPulseClip, inMinutes, PULSE_NOW } from '@dev/testing/fixtures/pulse';

import { buildFollowingStoriesPipeline } from './followingStories';

beforeAll(() => jest.useFakeTimers({ now: PULSE_NOW }));

test('a moment that Pulse shows as a highlight is not also a story, unless a member posted it', () => {
  const clipRows = ['goal', 'toast', 'song'].map((id) => ({ id, createdAt: inMinutes(-5) }));
  const liveHighlightClips = [
    buildPulseClip('clip_goal', { contentKind: undefined }),
    buildPulseClip('clip_toast'),
  ];
  const stories = buildFollowingStoriesPipeline({ clipRows, liveHighlightClips });
  expect(stories.map(({ clipId }) => clipId)).toEqual(['toast', 'song']);
});
