/*
 * Holds the chosen notification filter and derives the visible list and the counts from it.
 * Followed people and the member's events form one context that both the list and the counts use,
 * so the two judge an item by the same data.
 */
import { useMemo, useState } from 'react';

import { countUserEventMembership, type UserEventMembership } from '@/domain/events/social/eventMembership';
import { rankEventActivityNotifications } from '@/domain/notifications/eventActivityItems';
import {
  buildNotificationFilterCounts,
  type PrimaryNotificationFilter,
  shouldIncludeByFilter,
} from '@/domain/notifications/notificationFilters';
import type { NotificationItem } from '@/domain/notifications/notificationItem';
import { useUserFollows } from '@/hooks/social/useUserFollows';

export function useNotificationFilters(
  items: readonly NotificationItem[],
  eventMembership: UserEventMembership,
) {
  const [activeFilter, setActiveFilter] = useState<PrimaryNotificationFilter>('all');
  const { follows } = useUserFollows();

  // Only follows of users go into the set, since follows can have other subjects too.
  const context = useMemo(() => {
    const users = follows.filter(({ subjectType }) => subjectType === 'user');
    return { followedUserIds: new Set(users.map(({ subjectKey }) => subjectKey)), eventMembership };
  }, [eventMembership, follows]);

  const filteredItems = useMemo(() => {
    const kept = items.filter((item) => shouldIncludeByFilter(item, activeFilter, context));
    // Only the events filter changes the order. The others keep the order of `items`.
    return activeFilter === 'events' ? rankEventActivityNotifications(kept) : kept;
  }, [activeFilter, context, items]);

  // The counts come from all items, so choosing a filter doesn't change them. `hasFollowGraph`
  // includes follows of any kind: a member with a single follow that isn't a user gets true, but a
  // `followedUserCount` of 0.
  return {
    activeFilter,
    setActiveFilter,
    filteredItems,
    filterCounts: useMemo(() => buildNotificationFilterCounts(items, context), [context, items]),
    hasFollowGraph: follows.length > 0,
    followedUserCount: context.followedUserIds.size,
    interactedEventCount: countUserEventMembership(eventMembership),
  };
}
