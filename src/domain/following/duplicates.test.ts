/*
 * Checks how repeated stories and repeated activity lines collapse into one, and how a stored
 * row's live flag is settled. The two merges differ in what decides the surviving copy: being live
 * for stories, naming an event for activities.
 */
import { dedupeStoriesById, mapPulseClipRowToStory } from '@/domain/stories/followingStories';

import { dedupeActivityItemsById, type FollowingActivityItem } from './activity/activityItem';

test('copies of a story are merged into the live copy, at the position and with the picture of the first copy', () => {
  const scene = mapPulseClipRowToStory({ id: 'a', creatorAvatarUrl: 'ana.jpg', caption: 'Recorded' });
  const live = mapPulseClipRowToStory({ id: 'a', isLive: true, caption: 'On air' });

  // The live copy comes third, yet the result stays ahead of "b" because the first copy holds the
  // place. The live row has no avatar, so "ana.jpg" comes from the recorded one.
  expect(dedupeStoriesById([scene, mapPulseClipRowToStory({ id: 'b' }), live, scene])).toMatchObject([
    { clipId: 'a', caption: 'On air', isLive: true, avatar: 'ana.jpg' },
    { clipId: 'b' },
  ]);
});

test.each([
  [{ isLive: false }, false],
  [{}, true],
])('a scene called "Live from the roof" and stored with %p is live: %p', (stored, isLive) => {
  // A stored false outranks the wording of the caption, which counts only when no flag is stored.
  expect(mapPulseClipRowToStory({ id: 'a', caption: 'Live from the roof', ...stored })).toMatchObject({
    isLive,
  });
});

test('of a repeated activity, the first copy with an event is shown, with missing details from the other copies', () => {
  const line = (targetName: string, fields: Partial<FollowingActivityItem>): FollowingActivityItem => ({
    id: 'a',
    actorName: 'Ana',
    action: 'going',
    targetType: 'event',
    timeAgo: 'Just now',
    targetName,
    ...fields,
  });
  const copies = [
    line('First', { actorAvatar: 'ana.jpg' }),
    line('Second', { eventId: 'salsa' }),
    line('Third', { eventId: 'jazz', emoji: '🇧🇷' }),
  ];

  // "First" names no event, so "Second" wins over it and over the later "Third". The avatar then
  // comes from "First" and the emoji from "Third", while "salsa" is not replaced by "jazz".
  expect(dedupeActivityItemsById(copies)).toEqual([
    line('Second', { eventId: 'salsa', actorAvatar: 'ana.jpg', emoji: '🇧🇷' }),
  ]);
});
