/*
 * Decides what opens when a line of activity, or the actor in it, is pressed. Candidates are tried
 * from the most specific to the least, and `targetOf` returns null for a missing or blank id so
 * that `??` can move on to the next. A null result means there is nothing to open.
 */
import { trimToUndefined } from '@/core/text/trim';
import { isTeamPageCode } from '@/domain/sports/teamPages';
import type { StoryItem } from '@/domain/stories/storyItem';

import type { FollowingActivityItem } from './activityItem';

type TargetType = 'post' | 'event' | 'place' | 'team' | 'member';

export type ActivityPressTarget =
  | { type: TargetType; id: string }
  | { type: 'entity'; id: string; entityType: string; name: string }
  | { type: 'story_viewer'; story: StoryItem; playlist: StoryItem[] };

function targetOf(type: TargetType, value: string | undefined) {
  const id = trimToUndefined(value);
  return id ? { type, id } : null;
}

export function resolveActivityActor({
  actorEntityId,
  actorEntityType: entityType,
  actorName: name,
  actorUserId,
}: FollowingActivityItem): ActivityPressTarget | null {
  // An entity needs both its id and its type. If either is missing, the member is used instead.
  const id = trimToUndefined(actorEntityId);
  return id && entityType ? { type: 'entity', id, entityType, name } : targetOf('member', actorUserId);
}

export function resolveActivityPressTarget(
  item: FollowingActivityItem,
  stories: readonly StoryItem[],
): ActivityPressTarget | null {
  const post = targetOf('post', item.postId);
  if (post) return post;

  const clipId = trimToUndefined(item.clipId);
  if (clipId) {
    // A group plays all its clips, and a single scene plays just its own. The playlist keeps the
    // order of `stories`.
    const clipIds = item.groupedClipIds ?? [clipId];
    const playlist = stories.filter((story) => story.clipId && clipIds.includes(story.clipId));
    const story = playlist.find((candidate) => candidate.clipId === clipId);
    // A clip that isn't loaded gives null and doesn't fall through to the event.
    return story ? { type: 'story_viewer', story, playlist } : null;
  }

  const event = targetOf('event', item.eventId);
  if (event) return event;
  const actor = resolveActivityActor(item);
  const team = isTeamPageCode(item.teamId ?? '') ? targetOf('team', item.teamId) : null;
  // An entity comes before the place and the team, but a member comes after them: a member's
  // check-in at a venue opens the venue.
  return (actor?.type === 'entity' ? actor : null) ?? targetOf('place', item.placeId) ?? team ?? actor;
}
