/*
 * Turns a flat list of notifications into the titled sections of the inbox. Items are deduplicated
 * and sorted by date, a few pressing ones are taken out for the top, and the rest are split by
 * unread state and then by calendar day. An item taken for the top does not appear again below.
 */
import { daysBetween, getCalendarDayKey } from '@/core/time/calendarDays';
import { currentTime } from '@/core/time/clock';
import { parseInstant } from '@/core/time/instants';
import { groupBy, sortByDescending } from '@/core/values/lists';

import { dedupeNotifications, notificationAge } from './inboxItems';
import type { NotificationItem } from './notificationItem';

/**
 * The order here is the order of the sections in the result.
 */
const NOTIFICATION_SECTIONS = ['PRIORITY', 'UNREAD', 'TODAY', 'YESTERDAY', 'THIS WEEK', 'EARLIER'] as const;

export type NotificationSectionTitle = (typeof NOTIFICATION_SECTIONS)[number];
export type NotificationSection = { title: NotificationSectionTitle; data: NotificationItem[] };

const MAX_PRIORITY_ITEMS = 3;
const MAX_PRIORITY_DAYS = 3;

export function sortNotificationsByDate(items: readonly NotificationItem[]): NotificationItem[] {
  const timeOf = ({ createdAt }: NotificationItem) => parseInstant(createdAt);
  // The copy is needed because sort reorders an array in place.
  return [...items].sort((a, b) => {
    const [left, right] = [timeOf(a), timeOf(b)];
    return left === null || right === null ? 0 : right - left;
  });
}

function daySectionOf({ createdAt }: NotificationItem, today: string): NotificationSectionTitle {
  const time = parseInstant(createdAt);
  if (time === null) return 'EARLIER';
  const daysAgo = daysBetween(getCalendarDayKey(time), today);
  // Zero or less also covers dates in the future. Seven days ago is still THIS WEEK, eight is
  // EARLIER.
  if (daysAgo <= 0) return 'TODAY';
  if (daysAgo === 1) return 'YESTERDAY';
  return daysAgo <= 7 ? 'THIS WEEK' : 'EARLIER';
}

/**
 * Recent unread invitations count as urgent and come first. Otherwise, a new item could move their buttons while the
 * member is tapping.
 */
export function groupNotificationsByTime(
  items: readonly NotificationItem[],
  now = currentTime(),
): NotificationSection[] {
  const today = getCalendarDayKey(now);
  const sorted = sortNotificationsByDate(dedupeNotifications(items));
  const isUnread = (item: NotificationItem) => item.readState === 'unread' && item.status !== 'dismissed';
  // An unknown age counts as 0 days, so an undated invitation can still qualify.
  const pressing = sorted.filter(
    (item) =>
      isUnread(item) &&
      (item.type === 'invite' || item.isPriority || item.priority === 'high') &&
      (notificationAge(item, now) ?? 0) <= MAX_PRIORITY_DAYS,
  );
  // Invitations are moved up before the cut. With two invitations and two high-priority items,
  // both invitations and one other item stay; the fourth lands in UNREAD.
  const priority = sortByDescending(pressing, ({ type }) => Number(type === 'invite')).slice(
    0,
    MAX_PRIORITY_ITEMS,
  );

  const rest = sorted.filter((item) => !priority.includes(item));
  // Unread wins over the date, so the day sections hold only read or dismissed items.
  const sections = groupBy(rest, (item): NotificationSectionTitle =>
    isUnread(item) ? 'UNREAD' : daySectionOf(item, today),
  );
  sections.set('PRIORITY', priority);
  return NOTIFICATION_SECTIONS.flatMap((title) => {
    const data = sections.get(title) ?? [];
    return data.length > 0 ? [{ title, data }] : [];
  });
}
