/*
 * Sorts notifications into filter tabs and works out which of them count as unread for the user.
 * An item gets one bucket from resolveNotificationFilterBucket, which starts from the filter of
 * its kind and adjusts it by metadata, followed users and event membership. The tab lists and the
 * unread counts both use that bucket, except that the events tab is decided by
 * shouldIncludeInEventsTab. Unread items are first narrowed by selectPersonalUnreadNotifications,
 * so the badge number and the counts per filter start from the same selection.
 */
import { readBoolean } from '@/core/values/read';
import {
  EMPTY_USER_EVENT_MEMBERSHIP,
  isUserEventMember,
  type UserEventMembership,
} from '@/domain/events/social/eventMembership';

import {
  EVENT_ACTIVITY_FEED_SOURCE,
  isEventActivityNotification,
  shouldIncludeInEventsTab,
} from './eventActivity';
import { FOLLOWING_ACTIVITY_FEED_SOURCE } from './followingActivity';
import type { NotificationItem, NotificationPriority } from './notificationItem';
import { NOTIFICATION_FILTERS, type NotificationFilter, notificationKindOf } from './notificationKinds';
import { readEventIdFromNotification } from './notificationSemantics';
import { isIntelligenceSuggestionItem } from './suggestions';

export const PRIMARY_NOTIFICATION_FILTERS = ['all', 'following', 'events'] as const;

export type PrimaryNotificationFilter = (typeof PRIMARY_NOTIFICATION_FILTERS)[number];

export const notificationPriorityColor = {
  high: 'neonLime',
  medium: 'neonOrange',
  low: 'textMuted',
} as const satisfies Record<NotificationPriority, string>;

export type NotificationFilterContext = {
  /**
   * Without this set nobody counts as followed, so a go-live item ends up in 'for_you'.
   */
  followedUserIds?: ReadonlySet<string>;
  /**
   * When this is left out, the bucket accepts any readable event id, while the events tab is given
   * an empty membership instead.
   */
  eventMembership?: UserEventMembership;
  skipEventMembershipGate?: boolean;
};

export type NotificationFilterCounts = Record<NotificationFilter, number>;

const UPDATES = ['product_update', 'new_feature', 'app_update'];

/**
 * A result of null or undefined means the flag is not set. A plain if treats that like false, but
 * countsTowardPersonalUnreadBadge tells the two apart with ??.
 */
const isPersonal = ({ metadata }: NotificationItem) => readBoolean(metadata?.is_personal);

function concernsOwnEvent(item: NotificationItem, context: NotificationFilterContext): boolean {
  if (context.skipEventMembershipGate || item.metadata?.feed_source === EVENT_ACTIVITY_FEED_SOURCE)
    return true;
  const eventId = readEventIdFromNotification(item);
  if (!eventId) return false;
  return !context.eventMembership || isUserEventMember(context.eventMembership, eventId);
}

export function resolveNotificationFilterBucket(
  item: NotificationItem,
  context: NotificationFilterContext = {},
): NotificationFilter {
  const { type, metadata, entity, source } = item;
  const { filter } = notificationKindOf(item);
  const pipeline = metadata?.pipeline_type;
  // Updates are matched before the personal flag is read, so a 'new_feature' item marked as
  // personal still lands in 'updates'. String() turns a missing pipeline into 'undefined', which
  // is not in the list.
  if (UPDATES.includes(type) || UPDATES.includes(String(pipeline))) return 'updates';
  if (pipeline === 'new_follower') return 'follows';
  if (metadata?.feed_source === FOLLOWING_ACTIVITY_FEED_SOURCE) return 'following';
  // A personal item keeps its 'invites' filter, but otherwise leaves the tab of its kind: a
  // personal reminder moves from 'events' to 'for_you'.
  if (isPersonal(item)) return filter === 'invites' ? filter : 'for_you';

  if (metadata?.feed_source === EVENT_ACTIVITY_FEED_SOURCE) return 'events';
  if (isEventActivityNotification(item) && concernsOwnEvent(item, context)) return 'events';
  // Event kinds that do not concern the user's own events are moved, not dropped. A reminder
  // without an event id goes to 'for_you', an RSVP to 'follows'.
  if (filter === 'events') {
    if (concernsOwnEvent(item, context)) return 'events';
    return type === 'rsvp_activity' ? 'follows' : 'for_you';
  }
  // From here on the kind's filter is 'following', which covers following_activity and the two
  // go-live types.
  if (filter !== 'following') return filter;

  const actorId = item.actorUserId ?? String(metadata?.actor_user_id);
  const isFollowed = context.followedUserIds?.has(actorId) ?? false;
  // An actor who is not followed sends a go-live item to 'for_you' but following_activity to
  // 'follows', unless a venue is its entity or source.
  if (type !== 'following_activity') return isFollowed ? 'following' : 'for_you';
  return isFollowed || entity?.type === 'venue' || source === 'venue' ? 'following' : 'follows';
}

export function shouldIncludeByFilter(
  item: NotificationItem,
  filter: NotificationFilter,
  context: NotificationFilterContext = {},
): boolean {
  if (item.status === 'dismissed' || filter === 'feedback') return false;
  if (filter === 'all') return true;
  if (filter !== 'events') return resolveNotificationFilterBucket(item, context) === filter;
  return shouldIncludeInEventsTab(item, context.eventMembership ?? EMPTY_USER_EVENT_MEMBERSHIP, {
    skipMembershipGate: context.skipEventMembershipGate,
  });
}

export function countsTowardPersonalUnreadBadge(item: NotificationItem): boolean {
  if (isIntelligenceSuggestionItem(item)) return false;
  // An explicit flag wins either way. Without one, following_activity and pulse_alert stay out of
  // the badge and other types count.
  return isPersonal(item) ?? (item.type !== 'following_activity' && item.type !== 'pulse_alert');
}

export function buildNotificationFilterCounts(
  items: readonly NotificationItem[],
  context: NotificationFilterContext = {},
): NotificationFilterCounts {
  // Starting at 0 for all filters keeps the += below from producing NaN, and gives callers a
  // number even for an empty tab.
  const counts = Object.fromEntries(
    NOTIFICATION_FILTERS.map((filter) => [filter, 0]),
  ) as NotificationFilterCounts;
  for (const item of selectPersonalUnreadNotifications(items)) {
    // Archiving does not mark an item as read, so an archived item can still be among the unread
    // ones.
    if (item.status === 'archived') continue;
    counts.all += 1;
    // No kind has 'all' as its filter, so an item adds one to 'all' and one to a single other
    // bucket. Three unread items give an 'all' of 3, and the other buckets also add up to 3.
    counts[resolveNotificationFilterBucket(item, context)] += 1;
  }
  return counts;
}

export function selectPersonalUnreadNotifications(items: readonly NotificationItem[]): NotificationItem[] {
  return items.filter(
    (item) =>
      item.readState === 'unread' && item.status !== 'dismissed' && countsTowardPersonalUnreadBadge(item),
  );
}

export function countPersonalUnreadNotifications(items: readonly NotificationItem[]): number {
  return selectPersonalUnreadNotifications(items).length;
}
