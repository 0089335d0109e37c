/*
 * Shortens the activity list by folding a member's scenes into groups and removing repeats. Items
 * are walked from newest to oldest: a scene that can be played joins or starts a burst, a scene
 * that can't is dropped, and the rest is set aside. Once all bursts are known, the items set aside
 * are cleared of repeats, and both kinds are merged and sorted again.
 */
import { currentTime } from '@/core/time/clock';
import { MINUTE_MS, SECOND_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { uniqueBy } from '@/core/values/lists';
import type { StoryItem } from '@/domain/stories/storyItem';
import { isStorySurfaceVisible } from '@/domain/stories/storySurface';

import { type FollowingActivityItem, sortNewestFirst } from './activityItem';

type Item = FollowingActivityItem;
type Burst = { newest: Item; newestMs: number; members: Item[] };

const BURST_WINDOW_MS = 45 * MINUTE_MS;
const REPEAT_BUCKET_MS = 5 * MINUTE_MS;
const PUBLISHED_TOGETHER_MS = 10 * SECOND_MS;

/**
 * A burst of one stays an ordinary line. A larger one keeps the newest scene's fields, including
 * its `clipId`, which is where playback starts.
 */
function toLine({ newest, members }: Burst): Item {
  if (members.length === 1) return newest;
  return {
    ...newest,
    id: `scene-burst:${newest.actorUserId}:${newest.id}`,
    groupedClipIds: members.flatMap(({ clipId }) => clipId ?? []),
    groupedActivityIds: members.map(({ id }) => id),
    targetName: '',
  };
}

function repeatKeyOf(item: Item): unknown {
  const time = parseInstant(item.createdAt);
  const target = item.targetName.trim().toLowerCase();
  // An item returned as its own key equals no other key, so items that can't be compared are all
  // kept.
  if (!item.actorUserId || !target || time === null) return item;
  return `${item.actorUserId}:${target}:${Math.floor(time / REPEAT_BUCKET_MS)}`;
}

/** A member can publish one photo as a scene and a highlight. Each has its own line of activity. */
const isSamePhoto = (scene: Item, { sourceActivityType, actorUserId, createdAt }: Item) =>
  sourceActivityType === 'clip' &&
  actorUserId === scene.actorUserId &&
  Math.abs((parseInstant(createdAt) ?? NaN) - (parseInstant(scene.createdAt) ?? NaN)) < PUBLISHED_TOGETHER_MS;

/** Groups each member's scenes. A group contains its newest scene and those from the 45 minutes before. */
export function groupFollowingSceneActivity(
  items: readonly Item[],
  stories: readonly StoryItem[],
  nowMs = currentTime(),
): Item[] {
  const playable = stories.filter(
    (story) => story.hasRealContent && story.userId && story.mediaUrl && isStorySurfaceVisible(story, nowMs),
  );
  // Maps each playable clip to its author, so one lookup tells whether a clip is loaded and whose
  // it is.
  const authorsByClipId = new Map(playable.map(({ clipId, userId }) => [clipId, userId]));
  const bursts: Burst[] = [];
  const groupedClipIds = new Set<string | undefined>();
  const others: Item[] = [];

  // Newest first matters: the first scene in a burst is then its newest, and the time differences
  // below can't be negative.
  for (const item of sortNewestFirst(items)) {
    const { clipId, actorUserId } = item;
    const isScene = item.sourceActivityType === 'story' && clipId !== undefined;
    if (isScene && (!actorUserId || authorsByClipId.get(clipId) !== actorUserId)) continue;

    const time = parseInstant(item.createdAt);
    // A scene without a readable time can't be placed in a burst, so it is set aside. So is a
    // second line for a grouped clip, which the filter after the loop removes.
    if (!isScene || time === null || groupedClipIds.has(clipId)) {
      others.push(item);
      continue;
    }

    groupedClipIds.add(clipId);
    // The window is measured from the newest scene, not from the last one added, so a steady run
    // of scenes can't stretch a group beyond 45 minutes.
    const burst = bursts.find(
      ({ newest, newestMs }) => newest.actorUserId === actorUserId && newestMs - time <= BURST_WINDOW_MS,
    );
    if (burst) burst.members.push(item);
    else bursts.push({ newest: item, newestMs: time, members: [item] });
  }

  const scenes = bursts.flatMap(({ members }) => members);
  // This has to wait until the loop is done, because an item may be newer than the scene it
  // repeats.
  const ungrouped = others.filter(
    (item) => !groupedClipIds.has(item.clipId) && !scenes.some((scene) => isSamePhoto(scene, item)),
  );
  return sortNewestFirst([...uniqueBy(ungrouped, repeatKeyOf), ...bursts.map(toLine)]);
}
