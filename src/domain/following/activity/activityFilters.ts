/*
 * Narrows lists of following activity without changing the items passed in. One function marks
 * items whose event is live, and the "live" tab reads that mark, so marking has to come before
 * filtering by tab. The others keep what matches the viewer's follows, or the clips that have a
 * story to play.
 */
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { activityMatchesOrganizerFollows } from '@/domain/events/sources/organizerFollows';
import type { FollowSubject, FollowSubjectType } from '@/domain/social/followItem';
import type { StoryItem } from '@/domain/stories/storyItem';

import { type FollowingFilterKey, getFollowSubjectsForTab } from '../followingTabs';
import { listFollowedKeys } from '../interestSubjects';
import type { FollowingActivityItem } from './activityItem';

type Item = FollowingActivityItem;

export function enrichActivityWithLiveEvents(
  items: readonly Item[],
  liveEventIds: ReadonlySet<string>,
): Item[] {
  // Items that don't match are passed on as the same objects. An item already marked live keeps
  // its mark even if its event isn't in the set.
  return items.map((item) => (liveEventIds.has(item.eventId ?? '') ? { ...item, isLiveNow: true } : item));
}

export function filterActivityItemsByTab(
  items: readonly Item[],
  tab: FollowingFilterKey,
  follows: readonly FollowSubject[],
  events: readonly DiscoveryEvent[] = [],
): Item[] {
  const subjects = getFollowSubjectsForTab(follows, tab);
  // The element type includes `undefined` so that an item's optional ids can be looked up without
  // a check first.
  const keys = new Set<string | undefined>(subjects.map(({ subjectKey }) => subjectKey));
  const eventsById = new Map(events.map((event) => [event.id, event]));

  // The `Record` type makes the compiler demand a test for every filter key, so a new tab can't be
  // forgotten here.
  const tests: Record<FollowingFilterKey, (item: Item) => boolean> = {
    all: () => true,
    live: ({ activityKind, isLiveNow }) => activityKind === 'live' || isLiveNow === true,
    // Items about venues pass even if the venue isn't followed. Check-ins at other places pass
    // only while this tab has no followed subjects.
    venues: ({ placeId, activityKind, targetType }) =>
      keys.has(placeId) ||
      activityKind === 'venue' ||
      targetType === 'venue' ||
      (keys.size === 0 && activityKind === 'check_in'),
    organizers: (item) => activityMatchesOrganizerFollows(item, subjects, eventsById),
    teams: ({ teamId, activityKind, emoji }) =>
      keys.has(teamId) || activityKind === 'team' || (keys.size === 0 && Boolean(emoji)),
  };
  return items.filter(tests[tab]);
}

export function filterActivityFromFollows(
  items: readonly Item[],
  follows: readonly FollowSubject[],
  entityFollows: readonly { entityId: string }[],
): Item[] {
  const keysOf = (type: FollowSubjectType) => new Set<string | undefined>(listFollowedKeys(follows, type));
  const [users, venues, teams, organizers] = [
    keysOf('user'),
    keysOf('venue'),
    keysOf('team'),
    keysOf('organizer'),
  ];

  // One match is enough: a followed member's activity stays even if its venue and team aren't
  // followed.
  return items.filter(
    (item) =>
      users.has(item.actorUserId) ||
      venues.has(item.placeId) ||
      teams.has(item.teamId) ||
      organizers.has(item.organizerId) ||
      entityFollows.some(({ entityId }) => entityId === item.actorEntityId),
  );
}

/**
 * Keeps an item only if its clip belongs to a story with real content, a media URL that isn't
 * blank and a media type. Items without a clip are dropped.
 */
export function filterRecentFollowingMedia(items: readonly Item[], stories: readonly StoryItem[]): Item[] {
  const playable = stories.filter(
    (story) => story.hasRealContent && story.mediaUrl?.trim() && story.mediaType,
  );
  return items.filter(({ clipId }) => clipId && playable.some((story) => story.clipId === clipId));
}
