import { daysBetween, getCalendarDayKey } from '@/core/time/calendarDays';
import { parseInstant } from '@/core/time/instants';
import { groupBy } from '@/core/values/lists';

import { dedupeNotifications, notificationAge } from './inboxItems';
import type { NotificationItem } from './notificationItem';

export const NOTIFICATION_SECTIONS = [
  'PRIORITY',
  'UNREAD',
  'TODAY',
  'YESTERDAY',
  'THIS WEEK',
  'EARLIER',
] as const;

export type NotificationSectionTitle = (typeof NOTIFICATION_SECTIONS)[number];
export type NotificationSection = { title: NotificationSectionTitle; data: NotificationItem[] };

const MAX_PRIORITY_ITEMS = 3;
const MAX_PRIORITY_DAYS = 3;

/** Newest first. An item whose time can't be read stays where it is. */
export function sortNotificationsByDate(items: readonly NotificationItem[]): NotificationItem[] {
  const timeOf = ({ createdAt }: NotificationItem) => parseInstant(createdAt);
  return [...items].sort((a, b) => {
    const [left, right] = [timeOf(a), timeOf(b)];
    return left === null || right === null ? 0 : right - left;
  });
}

function daySectionOf({ createdAt }: NotificationItem, today: string): NotificationSectionTitle {
  const time = parseInstant(createdAt);
  if (time === null) return 'EARLIER';
  const daysAgo = daysBetween(getCalendarDayKey(time), today);
  if (daysAgo <= 0) return 'TODAY';
  if (daysAgo === 1) return 'YESTERDAY';
  return daysAgo <= 7 ? 'THIS WEEK' : 'EARLIER';
}

export function groupNotificationsByTime(
  items: readonly NotificationItem[],
  now = Date.now(),
): NotificationSection[] {
  const today = getCalendarDayKey(now);
  let prioritySlots = MAX_PRIORITY_ITEMS;

  const sectionOf = (item: NotificationItem): NotificationSectionTitle => {
    if (item.readState !== 'unread' || item.status === 'dismissed') return daySectionOf(item, today);
    const isPressing =
      (item.isPriority || item.priority === 'high') && (notificationAge(item, now) ?? 0) <= MAX_PRIORITY_DAYS;
    if (!isPressing || prioritySlots === 0) return 'UNREAD';
    prioritySlots -= 1;
    return 'PRIORITY';
  };
  const sections = groupBy(sortNotificationsByDate(dedupeNotifications(items)), sectionOf);
  return NOTIFICATION_SECTIONS.flatMap((title) => {
    const data = sections.get(title);
    return data ? [{ title, data }] : [];
  });
}
