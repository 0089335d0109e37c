import { trimToLowerCase, trimToNull } from '@/core/text/trim';
import { currentDate } from '@/core/time/clock';
import { HOUR_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { isOneOf } from '@/core/values/read';
import { resolveEventLifecycle } from '@/domain/events/time/eventLifecycle';
import type { WatchEventRow } from '@/domain/events/watchEventRow';

/** Set by the owner or a moderator. These take priority over the event's times. */
const FINAL_STATUSES = ['cancelled', 'hidden', 'deleted', 'removed'] as const;
/** Events with these statuses are in no public list, and their owner can't restore them. */
export const WITHDRAWN_STATUSES = ['hidden', 'deleted', 'removed', 'merged'] as const;
/** Set by the owner. The event stays published, unless a review refuses it. */
export const OWNER_STATUSES = ['postponed', 'sold_out', 'full'] as const;
const WAITING_REVIEWS = ['needs_review', 'needs_city_review', 'user_submitted', 'pending_review'];
const REFUSED_REVIEWS = ['rejected', 'quarantined'];
const STARTING_SOON_MS = 2 * HOUR_MS;

export type ManagedEventStatus =
  | 'draft'
  | 'needs_review'
  | 'refused'
  | 'merged'
  | (typeof FINAL_STATUSES)[number]
  | (typeof OWNER_STATUSES)[number]
  | 'ended'
  | 'live'
  | 'starting_soon'
  | 'scheduled';

export function isAwaitingManagedReview(row: WatchEventRow): boolean {
  return WAITING_REVIEWS.includes(trimToLowerCase(row.review_status));
}

export function isRefusedManagedEvent(row: WatchEventRow): boolean {
  return REFUSED_REVIEWS.includes(trimToLowerCase(row.review_status));
}

export function resolveManagedStatus(row: WatchEventRow, now = currentDate()): ManagedEventStatus {
  const { status, starts_at: startTime, ends_at: endTime } = row;
  if (status === 'draft') return 'draft';
  if (isOneOf(status, FINAL_STATUSES)) return status;
  // A refused event keeps its earlier status, such as "pending_review" or "full". So check for a refusal before that
  // status.
  if (isRefusedManagedEvent(row)) return 'refused';
  // Staff merged this event into another listing of the same event.
  if (row.duplicate_of_event_id) return 'merged';
  if (isOneOf(status, OWNER_STATUSES)) return status;
  if (status === 'pending_review' || isAwaitingManagedReview(row)) return 'needs_review';
  if (typeof startTime !== 'string' || !startTime) return 'scheduled';

  const lifecycle = resolveEventLifecycle(
    { status: trimToLowerCase(status), startTime, endTime: trimToNull(endTime) },
    now,
  );
  if (lifecycle === 'ended') return 'ended';
  const untilStart = (parseInstant(startTime) ?? 0) - now.getTime();
  if (untilStart <= 0) return 'live';
  return untilStart <= STARTING_SOON_MS ? 'starting_soon' : 'scheduled';
}

const CLOCK_STATUSES = [
  'ended',
  'live',
  'starting_soon',
  'scheduled',
] as const satisfies ManagedEventStatus[];

/**
 * Recalculates a status that depends on the time, such as "live", because it may have changed since the record was
 * mapped.
 */
export function resolveManagedStatusNow(
  { status, startTime, endTime }: { status: string; startTime: string; endTime?: string },
  now?: Date,
): string {
  if (!isOneOf(status, CLOCK_STATUSES)) return status;
  return resolveManagedStatus({ status: 'published', starts_at: startTime, ends_at: endTime }, now);
}
