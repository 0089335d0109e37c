/*
 * Defines the line of activity that the mappers build and the filters, grouping and screens read,
 * with helpers to sort, merge and date such lines. Missing or unreadable dates are tolerated: they
 * sort to the end and read "Recently".
 */
import { currentTime } from '@/core/time/clock';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { dedupeAndMergeByKey, sortByDescending } from '@/core/values/lists';

export type FollowingActivityItem = {
  id: string;
  actorName: string;
  actorUserId?: string;
  actorAvatar?: string;
  actorEntityId?: string;
  actorEntityType?: string;
  action: 'going' | 'interested' | 'checked_in' | 'posted' | 'shared' | 'posted_update';
  targetName: string;
  targetType: 'event' | 'venue' | 'post';
  eventId?: string;
  placeId?: string;
  clipId?: string;
  postId?: string;
  teamId?: string;
  organizerId?: string;
  /** In English. Screens translate it, and use it only for an activity without `createdAt`. */
  timeAgo: string;
  createdAt?: string;
  activityKind?: 'check_in' | 'post' | 'rsvp' | 'organizer' | 'venue' | 'team' | 'live';
  sourceActivityType?: 'clip' | 'story' | 'post' | 'share';
  socialUpdateKind?: 'badge' | 'streak' | 'fan_passport';
  /** A team's flag. */
  emoji?: string;
  isLiveNow?: boolean;
  /** The clips in a group of scenes by the same member, newest first. */
  groupedClipIds?: string[];
  /**
   * Ids of the lines that were folded into this one. The group has an id of its own, which isn't
   * in this list.
   */
  groupedActivityIds?: string[];
};

export const UNKNOWN_ACTOR = 'Someone';

export function sortNewestFirst<Item extends { createdAt?: string }>(items: readonly Item[]): Item[] {
  // An item without a readable date counts as 1970, which puts it after dated ones.
  return sortByDescending(items, (item) => parseInstant(item.createdAt) ?? 0);
}

export function dedupeActivityItemsById(items: readonly FollowingActivityItem[]): FollowingActivityItem[] {
  // When two items share an id, the one held so far stays unless only the next has an event. The
  // chosen item then takes a missing avatar or emoji from the other, so swapping them doesn't lose
  // either.
  return dedupeAndMergeByKey(
    items,
    ({ id }) => id,
    (held, next) => (next.eventId && !held.eventId ? next : held),
    (chosen, other) => ({
      ...chosen,
      actorAvatar: chosen.actorAvatar || other.actorAvatar,
      emoji: chosen.emoji || other.emoji,
    }),
  );
}

/**
 * Units are rounded down: 90 minutes give "1h ago". `localizeFollowingTimeAgo` recognises these
 * exact phrases by pattern, so a change of wording here would leave them untranslated.
 */
export function formatActivityAge(instant: string | undefined, nowMs = currentTime()): string {
  const time = parseInstant(instant);
  if (time === null) return 'Recently';

  const age = nowMs - time;
  // A time in the future gives a negative age and also ends up here.
  if (age < MINUTE_MS) return 'Just now';
  if (age < HOUR_MS) return `${Math.floor(age / MINUTE_MS)}m ago`;
  return age < DAY_MS ? `${Math.floor(age / HOUR_MS)}h ago` : `${Math.floor(age / DAY_MS)}d ago`;
}
