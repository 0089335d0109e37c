import { unique } from '@/core/values/lists';
import { isRecord, isStringList } from '@/core/values/read';

import type { NotificationItem } from './notificationItem';

/** The ids of items that the member has read or dismissed, and that have no row in the backend. */
export type LocalMarks = { readKeys: string[]; dismissedKeys: string[] };

export const NO_LOCAL_MARKS: LocalMarks = { readKeys: [], dismissedKeys: [] };

/** Far more than the inbox ever contains. */
const MAX_MARKS = 500;

export const addMarks = (marks: readonly string[], ids: readonly string[]) =>
  unique([...ids, ...marks]).slice(0, MAX_MARKS);

export function isLocalMarks(data: unknown): data is LocalMarks {
  return isRecord(data) && isStringList(data.readKeys) && isStringList(data.dismissedKeys);
}

export function applyLocalMarks(
  items: readonly NotificationItem[],
  { readKeys, dismissedKeys }: LocalMarks,
): NotificationItem[] {
  const read = new Set(readKeys);
  const dismissed = new Set(dismissedKeys);
  return items
    .filter(({ id }) => !dismissed.has(id))
    .map((item) => (read.has(item.id) ? { ...item, status: 'read', readState: 'read' } : item));
}
