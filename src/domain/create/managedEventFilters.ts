import { currentDate } from '@/core/time/clock';
import { isOneOf } from '@/core/values/read';
import { getEventTimeStatus } from '@/domain/events/time/eventTimeStatus';
import { isActiveManagedEvent } from '@/domain/pulse/cards/managedEventState';

import { bucketCreateTabEvents } from './createTabEvents';
import type { ManagedEvent } from './managedEvent';
import { OWNER_STATUSES } from './managedStatus';

export const MANAGE_FILTERS = ['all', 'live', 'draft', 'needs_review', 'past', 'cancelled'] as const;
export type ManageFilter = (typeof MANAGE_FILTERS)[number];

const REVIEW_STATUSES = ['needs_review', 'refused'];

/** An event can keep a status such as "full" while a change to it is under review, so this also checks the badge. */
const isInReview = ({ status, trustBadge }: ManagedEvent) =>
  REVIEW_STATUSES.includes(status) || (isOneOf(status, OWNER_STATUSES) && trustBadge === 'pending_review');

const RULES: Record<ManageFilter, (event: ManagedEvent, now: Date) => boolean> = {
  all: () => true,
  // `isActiveManagedEvent` is false for a private event, because feeds don't show it. Here, it can be live.
  live: (event, now) =>
    !isOneOf(event.status, ['draft', 'merged']) &&
    isActiveManagedEvent({ ...event, visibility: 'public' }, now),
  draft: ({ status }) => status === 'draft',
  needs_review: isInReview,
  past: (event, now) =>
    event.status !== 'draft' &&
    !REVIEW_STATUSES.includes(event.status) &&
    getEventTimeStatus(event, now) === 'past',
  cancelled: ({ status }) => status === 'cancelled',
};

/** Upcoming events come first, then drafts, then past events. */
export function filterManagedEvents(
  events: readonly ManagedEvent[],
  filter: ManageFilter = 'all',
  now = currentDate(),
): ManagedEvent[] {
  return Object.values(bucketCreateTabEvents(events, now))
    .flat()
    .filter((event) => RULES[filter](event, now));
}

export function computeManagedEventCounts(
  events: readonly ManagedEvent[],
  now = currentDate(),
): Record<ManageFilter, number> {
  const count = (filter: ManageFilter) => filterManagedEvents(events, filter, now).length;
  return {
    all: count('all'),
    live: count('live'),
    draft: count('draft'),
    needs_review: count('needs_review'),
    past: count('past'),
    cancelled: count('cancelled'),
  };
}
