import { trimToUndefined } from '@/core/text/trim';
import type { StoryItem } from '@/domain/stories/storyItem';

import type { FollowingActivityItem } from './activityItem';

export type ActivityPressTarget =
  | { type: 'post' | 'event' | 'place' | 'member'; id: string }
  | { type: 'entity'; id: string; entityType: string; name: string }
  | { type: 'story_viewer'; story: StoryItem; playlist: StoryItem[] };

function targetOf(type: 'post' | 'event' | 'place' | 'member', value: string | undefined) {
  const id = trimToUndefined(value);
  return id ? { type, id } : null;
}

/** Who did something: the venue, organizer or the like in whose name it was done, or else the member. */
export function resolveActivityActor({
  actorEntityId,
  actorEntityType: entityType,
  actorName: name,
  actorUserId,
}: FollowingActivityItem): ActivityPressTarget | null {
  const id = trimToUndefined(actorEntityId);
  return id && entityType ? { type: 'entity', id, entityType, name } : targetOf('member', actorUserId);
}

/** A post wins over its clip, and a clip over its event. A clip that is not loaded leads nowhere. */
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

  const event = targetOf('event', item.eventId);
  if (event) return event;
  const actor = resolveActivityActor(item);
  return (actor?.type === 'entity' ? actor : null) ?? targetOf('place', item.placeId) ?? actor;
}
