import { DAY_MS, HOUR_MS, MINUTE_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { rankBy } from '@/domain/pulse/selection/rankBy';

/** One line of what a followed member, venue or organizer has been doing. */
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
  /** In English; drawn only for a line without `createdAt`. */
  timeAgo: string;
  createdAt?: string;
  activityKind?: 'check_in' | 'post' | 'rsvp' | 'organizer' | 'venue' | 'team' | 'live';
  sourceActivityType?: 'clip' | 'story' | 'post' | 'share';
  socialUpdateKind?: 'badge' | 'streak' | 'fan_passport';
  /** A team's flag. */
  emoji?: string;
  isLiveNow?: boolean;
  /** The members of a burst of scenes, newest first. */
  groupedClipIds?: string[];
  groupedActivityIds?: string[];
};

export const UNKNOWN_ACTOR = 'Someone';

export function sortNewestFirst<Item extends { createdAt?: string }>(items: readonly Item[]): Item[] {
  return rankBy(items, (item) => parseInstant(item.createdAt) ?? 0);
}

export function formatActivityAge(instant: string | undefined, nowMs = Date.now()): string {
  const time = parseInstant(instant);
  if (time === null) return 'Recently';

  const age = nowMs - time;
  if (age < MINUTE_MS) return 'Just now';
  if (age < HOUR_MS) return `${Math.floor(age / MINUTE_MS)}m ago`;
  return age < DAY_MS ? `${Math.floor(age / HOUR_MS)}h ago` : `${Math.floor(age / DAY_MS)}d ago`;
}
