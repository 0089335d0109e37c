import { trimToUndefined } from '@/core/text/trim';
import type { StoryItem } from '@/domain/stories/storyItem';

import type { FollowingActivityItem } from './activityItem';

export type ActivityPressTarget =
  | { type: 'post' | 'event' | 'place' | 'team' | 'profile'; id: string }
  | { type: 'entity'; id: string; entityType: string; name: string }
  | { type: 'story_viewer'; story: StoryItem; playlist: StoryItem[] };

function targetOf(type: 'post' | 'event' | 'place' | 'team' | 'profile', value: string | undefined) {
  const id = trimToUndefined(value);
  return id ? { type, id } : null;
}

function entityTargetOf({
  actorEntityId,
  actorEntityType: entityType,
  actorName: name,
}: FollowingActivityItem) {
  const id = trimToUndefined(actorEntityId);
  return id && entityType ? ({ type: 'entity', id, entityType, name } as const) : null;
}

export function resolveActivityActorTarget(item: FollowingActivityItem): ActivityPressTarget | null {
  return entityTargetOf(item) ?? targetOf('profile', item.actorUserId);
}

/** A post wins over its clip, a clip over its event, the event over the actor. A clip that is not loaded leads nowhere. */
export function resolveActivityPressTarget(
  item: FollowingActivityItem,
  stories: readonly StoryItem[],
): ActivityPressTarget | null {
  const post = targetOf('post', item.postId);
  if (post) return post;

  const clipId = trimToUndefined(item.clipId);
  if (clipId) {
    const clipIds = item.groupedClipIds ?? [clipId];
    const playlist = stories.filter((story) => story.clipId && clipIds.includes(story.clipId));
    const story = playlist.find((candidate) => candidate.clipId === clipId);
    return story ? { type: 'story_viewer', story, playlist } : null;
  }

  return (
    targetOf('event', item.eventId) ??
    entityTargetOf(item) ??
    targetOf('place', item.placeId) ??
    targetOf('team', item.teamId) ??
    targetOf('profile', item.actorUserId)
  );
}
