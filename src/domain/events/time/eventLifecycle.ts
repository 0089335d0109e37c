/*
 * Gives an event a single lifecycle and answers from it whether people can attend, check in, or
 * find the event among past ones. Explicit signs such as deletion or a cancelled status are looked
 * at first, and the clock decides only if none applies. `lifecycleInputFromDiscoveryEvent`
 * prepares the input for events from the feeds, because their stored status is in the payload.
 * Check-in starts from a lifecycle that the caller has already resolved.
 */
import { trimToLowerCase } from '@/core/text/trim';
import { currentDate, currentTime } from '@/core/time/clock';
import { HOUR_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';

import type { DiscoveryEvent } from '../discoveryEvent';
import { parseOptionalString } from '../rowValues';
import { getEventEffectiveEndMs, getEventTimeStatus, isPastEvent, type TimedRecord } from './eventTimeStatus';

export type EventLifecycle =
  | 'hidden'
  | 'cancelled'
  | 'postponed'
  | 'rescheduled'
  | 'ended'
  | 'live'
  | 'scheduled';

/**
 * Also pass `isFestivalHub` and `discoveryEntityKind`. Otherwise, a festival of several days ends after its first day.
 */
export interface EventLifecycleInput extends TimedRecord {
  /** The status in the event's row. Don't use the display status of a `DiscoveryEvent`. */
  status?: string | null;
  visibility?: string | null;
  deletedAt?: string | null;
}

interface CheckInOptions extends Pick<TimedRecord, 'startTime' | 'endTime'> {
  now?: Date;
  openBeforeStartMs?: number;
  closeAfterEndMs?: number;
}

export const CHECK_IN_OPEN_BEFORE_START_MS = HOUR_MS;
export const CHECK_IN_CLOSE_AFTER_END_MS = HOUR_MS;

/**
 * These statuses settle the lifecycle whatever the time is. `rescheduled` is left out on purpose
 * of the lookup, since such an event can still become live or end.
 */
const LIFECYCLES_FIXED_BY_STATUS = new Map<string, EventLifecycle>([
  ['deleted', 'hidden'],
  ['hidden', 'hidden'],
  ['removed', 'hidden'],
  ['cancelled', 'cancelled'],
  ['canceled', 'cancelled'],
  ['postponed', 'postponed'],
  ['ended', 'ended'],
  ['completed', 'ended'],
  ['archived', 'ended'],
]);

export function resolveEventLifecycle(input: EventLifecycleInput, now = currentDate()): EventLifecycle {
  // Must come before the status, or a deleted event with a cancelled status would show as
  // cancelled.
  if (trimToLowerCase(input.visibility) === 'hidden' || parseOptionalString(input.deletedAt)) return 'hidden';

  const status = trimToLowerCase(input.status);
  const fixed = LIFECYCLES_FIXED_BY_STATUS.get(status);
  if (fixed) return fixed;

  const timeStatus = getEventTimeStatus(input, now);
  if (timeStatus === 'past') return 'ended';
  if (timeStatus === 'live') return 'live';
  // Reached only before the start, for both `starting_soon` and `upcoming`.
  return status === 'rescheduled' ? 'rescheduled' : 'scheduled';
}

/**
 * Missing payload fields become null, which leaves the decision to the times. The festival fields
 * are copied so that an event of several days isn't ended after 24 hours.
 */
export function lifecycleInputFromDiscoveryEvent(
  event: TimedRecord & Pick<DiscoveryEvent, 'sourcePayload'>,
): EventLifecycleInput {
  const payload = event.sourcePayload;
  return {
    startTime: event.startTime,
    endTime: event.endTime,
    isFestivalHub: event.isFestivalHub,
    discoveryEntityKind: event.discoveryEntityKind,
    status: parseOptionalString(payload?.watch_event_status) ?? null,
    visibility: parseOptionalString(payload?.visibility) ?? null,
    deletedAt: parseOptionalString(payload?.deleted_at) ?? null,
  };
}

export function isEventAttendanceOpen(lifecycle: EventLifecycle): boolean {
  return lifecycle === 'scheduled' || lifecycle === 'rescheduled' || lifecycle === 'live';
}

export function canCheckInToEvent(lifecycle: EventLifecycle, options: CheckInOptions = {}): boolean {
  if (!isEventAttendanceOpen(lifecycle)) return false;

  const startMs = parseInstant(options.startTime);
  // Uses the event's full end, without the 24-hour limit of the feeds, so no festival flag is
  // needed here.
  const endMs = getEventEffectiveEndMs(options, startMs);
  // Without a readable start there is no window to compare, so a live lifecycle has to be enough.
  if (startMs === null || endMs === null) return lifecycle === 'live';

  const nowMs = options.now?.getTime() ?? currentTime();
  // With the defaults, an event from 20:00 to 23:00 accepts check-ins from 19:00 to 00:00, both
  // included.
  const opensMs = startMs - (options.openBeforeStartMs ?? CHECK_IN_OPEN_BEFORE_START_MS);
  const closesMs = endMs + (options.closeAfterEndMs ?? CHECK_IN_CLOSE_AFTER_END_MS);
  return opensMs <= nowMs && nowMs <= closesMs;
}

export function isPastOrEndedEvent(input: EventLifecycleInput, now = currentDate()): boolean {
  const lifecycle = resolveEventLifecycle(input, now);
  // A postponed event isn't open for attendance, so without this case it would count as past at
  // once, even before its original date.
  return lifecycle === 'postponed' ? isPastEvent(input, now) : !isEventAttendanceOpen(lifecycle);
}

/**
 * Includes live events. A postponed event whose original end is still ahead is neither upcoming
 * nor past.
 */
export function isUpcomingDiscoveryEvent(input: EventLifecycleInput, now = currentDate()): boolean {
  return isEventAttendanceOpen(resolveEventLifecycle(input, now));
}
