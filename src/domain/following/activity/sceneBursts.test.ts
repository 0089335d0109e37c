/*
 * Tests how scenes are grouped and how repeated lines are removed, with "now" fixed at 21:00 UTC.
 * `story` makes a loaded clip and `line` an activity item, and `scene` ties the two together
 * through the clip id. The first test also passes the groups to `resolveActivityPressTarget`,
 * because a group is useful only if it opens the right clips.
 */
import { mapPulseClipRowToStory } from '@/domain/stories/followingStories';

import type { FollowingActivityItem } from './activityItem';
import { resolveActivityPressTarget } from './activityTarget';
import { groupFollowingSceneActivity } from './sceneBursts';

const at = (time: string) => `2026-06-11T${time}:00Z`;
const NOW = Date.parse(at('21:00'));

const story = (id: string, creatorId = 'ana', createdAt = at('20:00')) =>
  mapPulseClipRowToStory({ id, creatorId, createdAt, mediaUrl: 'https://media.test/a.jpg' });

function line(id: string, time: string, fields?: Partial<FollowingActivityItem>): FollowingActivityItem {
  const base = { actorName: 'Ana', actorUserId: 'ana', targetName: 'Jazz Night', timeAgo: '' };
  return { ...base, id, action: 'shared', targetType: 'event', createdAt: at(time), ...fields };
}

/**
 * The time is part of the id, so one clip can have two lines with different ids.
 */
const scene = (clipId: string, time: string) =>
  line(`${clipId}@${time}`, time, { action: 'posted', sourceActivityType: 'story', clipId, eventId: 'jazz' });

test('scenes are grouped within 45 minutes of the newest, and each group plays only its own clips', () => {
  const stories = [story('c'), story('b'), story('a')];
  // Clip c at 20:50 starts the group, and b is 20 minutes older, so it joins. Clip a is 50 minutes
  // older than c and stays out, although it is just 30 minutes older than b. The second line for b
  // repeats a clip that is already grouped.
  const lines = [scene('a', '20:00'), scene('b', '20:30'), scene('b', '20:29'), scene('c', '20:50')];
  const grouped = groupFollowingSceneActivity(lines, stories, NOW);

  expect(grouped.map((item) => item.groupedClipIds ?? item.clipId)).toEqual([['c', 'b'], 'a']);
  expect(grouped.map((item) => resolveActivityPressTarget(item, stories))).toMatchObject([
    { story: { clipId: 'c' }, playlist: [{ clipId: 'c' }, { clipId: 'b' }] },
    { story: { clipId: 'a' }, playlist: [{ clipId: 'a' }] },
  ]);
  // Without its story a scene has nothing to play, and its event isn't opened instead.
  expect(resolveActivityPressTarget(scene('a', '20:00'), [])).toBeNull();
});

test('a scene that has expired, isn’t loaded or belongs to someone else isn’t listed', () => {
  // The first story is 25 hours old at `NOW`. The second belongs to Ben, while the lines name Ana
  // as the actor.
  const stories = [story('old', 'ana', '2026-06-10T20:00:00Z'), story('bens', 'ben')];
  const lines = [scene('old', '20:00'), scene('bens', '20:10'), scene('missing', '20:20')];
  expect(groupFollowingSceneActivity(lines, stories, NOW)).toEqual([]);
});

test('a photo that was published as a scene and a highlight is listed once', () => {
  const createdAt = '2026-06-11T20:00:01Z';
  const highlight = { ...scene('a-highlight', '20:00'), sourceActivityType: 'clip', createdAt } as const;
  // The first highlight is one second from the scene and counts as the same photo. The later one
  // is 30 minutes away, so it stays, even though both carry the same fields otherwise.
  const lines = [highlight, scene('a', '20:00'), { ...highlight, id: 'later', createdAt: at('20:30') }];
  expect(groupFollowingSceneActivity(lines, [story('a')], NOW).map(({ id }) => id)).toEqual([
    'later',
    'a@20:00',
  ]);
});

// Repeats are matched by five-minute slots of the clock, not by the gap between them. 20:01 and
// 20:04 share a slot, while 20:04 and 20:06 don't, although they are closer together.
test.each([
  ['20:01', '20:04', ['newer']],
  ['20:04', '20:06', ['newer', 'older']],
])('a member repeats an action at %s and %s, and the list shows %j', (first, second, ids) => {
  const grouped = groupFollowingSceneActivity([line('older', first), line('newer', second)], [], NOW);
  expect(grouped.map(({ id }) => id)).toEqual(ids);
});
