import { trimToUndefined } from '@/core/text/trim';
import type { StoryItem } from '@/domain/stories/storyItem';

import type { FollowingActivityItem } from './activityItem';

export type ActivityPressTarget =
  | { type: 'post' | 'event'; id: string }
  | { type: 'story_viewer'; story: StoryItem; playlist: StoryItem[] };

function targetOf(type: 'post' | 'event', value: string | undefined) {
  const id = trimToUndefined(value);
  return id ? { type, id } : null;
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

  return targetOf('event', item.eventId);
}
