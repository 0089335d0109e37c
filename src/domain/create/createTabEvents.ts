/*
 * Sorts a member's events into the three groups of the create tab. Events that the member doesn't
 * manage are dropped first, then those with a gone status. For the rest, the status decides the
 * group if it has a fixed one, and otherwise the start time does.
 */
import { currentDate } from '@/core/time/clock';
import { parseInstant } from '@/core/time/instants';
import { sortByDescending } from '@/core/values/lists';
import { getEventTimeStatus } from '@/domain/events/time/eventTimeStatus';

import type { ManagedEvent } from './managedEvent';
import { filterUserManagedCreateEvents } from './managedEventOwnership';

export const CREATE_TAB_EVENT_BUCKETS = ['upcoming', 'drafts', 'past'] as const;
export type CreateTabEventBucket = (typeof CREATE_TAB_EVENT_BUCKETS)[number];
export type CreateTabEvents = Record<CreateTabEventBucket, ManagedEvent[]>;

export const CREATE_TAB_EVENT_PREVIEW_LIMIT = 3;

const FIXED_BUCKETS = new Map<string, CreateTabEventBucket>([
  ['draft', 'drafts'],
  ['cancelled', 'past'],
  ['ended', 'past'],
  ['removed', 'past'],
  ['merged', 'past'],
  // Events under review count as upcoming, even if their start has passed.
  ['needs_review', 'upcoming'],
  ['pending_review', 'upcoming'],
]);
const GONE_STATUSES = ['hidden', 'deleted'];

/**
 * A status without a fixed bucket, such as `scheduled`, falls back to the time. Whatever isn't
 * past then counts as upcoming.
 */
export function resolveCreateTabEventBucket(event: ManagedEvent, now = currentDate()): CreateTabEventBucket {
  const timed = getEventTimeStatus(event, now) === 'past' ? 'past' : 'upcoming';
  return FIXED_BUCKETS.get(event.status) ?? timed;
}

/** Past events are sorted latest first, and the others soonest first. */
export function bucketCreateTabEvents(events: readonly ManagedEvent[], now = currentDate()): CreateTabEvents {
  const shown = filterUserManagedCreateEvents(events).filter(({ status }) => !GONE_STATUSES.includes(status));
  // A start that can't be read counts as 0, so the event comes first among upcoming events and
  // drafts, and last among past ones.
  const startOf = ({ startTime }: ManagedEvent) => parseInstant(startTime) ?? 0;
  // A direction of -1 turns the descending sort round: starts of 5 and 9 become -5 and -9, so 5
  // comes first.
  const collect = (bucket: CreateTabEventBucket, direction: 1 | -1) =>
    sortByDescending(
      shown.filter((event) => resolveCreateTabEventBucket(event, now) === bucket),
      (event) => direction * startOf(event),
    );
  return { upcoming: collect('upcoming', -1), drafts: collect('drafts', -1), past: collect('past', 1) };
}

/**
 * The order of `CREATE_TAB_EVENT_BUCKETS` is also the order of preference here. If all the groups
 * are empty, 'upcoming' opens.
 */
export function resolveInitialCreateTabEventBucket(events: CreateTabEvents): CreateTabEventBucket {
  return CREATE_TAB_EVENT_BUCKETS.find((bucket) => events[bucket].length > 0) ?? 'upcoming';
}

export function shouldShowCreateTabStatusBadge(status: string): boolean {
  return status !== 'published' && status !== 'scheduled';
}
