/*
 * Puts additions with a new, non-empty notification key in front of the list and drops the others;
 * with nothing fresh, the very same array comes back.
 */
import { readString } from '@/core/values/read';

import type { NotificationItem } from './notificationItem';

const keyOf = ({ metadata }: NotificationItem) => readString(metadata?.notification_key) || null;

export function mergeByNotificationKey(
  items: NotificationItem[],
  additions: readonly NotificationItem[],
): NotificationItem[] {
  const known = new Set(items.map(keyOf));
  const fresh = additions.filter((item) => keyOf(item) !== null && !known.has(keyOf(item)));
  return fresh.length > 0 ? [...fresh, ...items] : items;
}
