/*
 * Tests that a highlight isn't repeated among the scenes and that a refresh doesn't shuffle clips
 * already on display.
 */
import { buildPulseClip, inMinutes, PULSE_NOW } from '@dev/testing/fixtures/pulse';

import { buildContentSurfacePools, stabilizePulseLiveClipList } from './surfacePools';

const ids = (items: readonly { id: string }[]) => items.map(({ id }) => id);

// Code that reads the current time sees `PULSE_NOW`, so the age of the rows doesn't depend on when
// the tests run.
beforeAll(() => jest.useFakeTimers({ now: PULSE_NOW }));

test('a moment that is a highlight is not also a scene', () => {
  const storyRows = ['goal', 'toast'].map((id) => ({
    id,
    creatorId: 'ana',
    mediaUrl: `https://media.example/${id}.jpg`,
    createdAt: inMinutes(-5),
  }));
  // The id `clip_goal` and the row id `goal` both lead to the content key `clip:goal`.
  const clips = [buildPulseClip('clip_goal', { creatorId: 'ana', isHighlight: true })];
  const { liveHighlights, scenes } = buildContentSurfacePools({ clips, storyRows });
  expect([ids(liveHighlights), ids(scenes)]).toEqual([['clip_goal'], ['toast']]);
});

test('a refresh keeps clips where they were, with their new content, and adds the rest after them', () => {
  const previous = ['a', 'gone', 'b'].map((id) => buildPulseClip(id));
  const next = ['new', 'b', 'a'].map((id) => buildPulseClip(id, { viewCount: 9 }));
  // Reversed, `next` reads a, b, new: the first two keep their order, 'gone' is dropped and 'new'
  // comes last.
  expect(stabilizePulseLiveClipList(previous, next)).toEqual([...next].reverse());
});
