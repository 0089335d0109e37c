/*
 * Converts RSVP deadlines between the host's civil date and time and a UTC instant, and decides
 * whether guests can still answer. An event's closing time comes from a stored instant if one is
 * readable, otherwise from the deadline in its creation extras. The open check then compares that
 * instant with the clock.
 */
import { currentTime } from '@/core/time/clock';
import { parseInstant } from '@/core/time/instants';
import { readCreateEventAttendeeExtras } from '@/domain/create/attendeeExtras';
import { composeCreateRsvpDeadline, parseCreateRsvpDeadline } from '@/domain/create/rsvpDeadline';

import type { EventSourcePayload } from '../discoveryEvent';
import { parseOptionalString } from '../rowValues';
import { civilClockToUtcIso, utcIsoToCreateDateAndTime } from './createClock';
import { isEventAttendanceOpen, type EventLifecycle } from './eventLifecycle';
import { resolveEventTimeZone, type EventZoneInput } from './eventTimeZone';

const DEFAULT_RSVP_DEADLINE_TIME = '23:59';

interface RsvpDeadlineCheck {
  rsvpClosesAt?: string | null;
  nowMs?: number;
}

export function rsvpDeadlineToClosesAt(
  draft: EventZoneInput & { rsvpDeadline?: string | null },
): string | null {
  // A deadline with only a day closes at 23:59 in the event's time zone. Without a date there is
  // no deadline.
  const { date, time = DEFAULT_RSVP_DEADLINE_TIME } = parseCreateRsvpDeadline(draft.rsvpDeadline);
  return date ? civilClockToUtcIso(date, time, resolveEventTimeZone(draft)) : null;
}

/**
 * Reverses rsvpDeadlineToClosesAt. A stored time of 23:59 comes back as a day alone, so a host who
 * typed 23:59 also sees only the day.
 */
export function rsvpClosesAtToDeadline(
  closesAt: string | null | undefined,
  cityKey?: string | null,
  timeZone?: string,
): string | undefined {
  const clock = utcIsoToCreateDateAndTime(closesAt, cityKey, timeZone);
  if (!clock) return undefined;
  // The default time means that the host chose only a day.
  const isWholeDay = clock.time === DEFAULT_RSVP_DEADLINE_TIME;
  return composeCreateRsvpDeadline(isWholeDay ? { date: clock.date } : clock);
}

export function resolveRsvpClosesAtIso(event: {
  rsvpClosesAt?: string | null;
  sourcePayload?: EventSourcePayload | null;
  cityKey?: string | null;
}): string | null {
  // The event's own value comes first. If it is unreadable, the search goes on to the payload
  // instead of stopping there.
  const stored = [event.rsvpClosesAt, event.sourcePayload?.rsvp_closes_at]
    .map(parseOptionalString)
    .find((closesAt) => parseInstant(closesAt) !== null);
  if (stored) return stored;
  const { rsvpDeadline } = readCreateEventAttendeeExtras(event.sourcePayload);
  return rsvpDeadlineToClosesAt({ rsvpDeadline, cityKey: event.cityKey });
}

/**
 * The deadline itself still counts as open. A missing or unreadable one becomes Infinity, so RSVPs
 * stay open.
 */
export function isRsvpDeadlineOpen({ rsvpClosesAt, nowMs = currentTime() }: RsvpDeadlineCheck): boolean {
  return nowMs <= (parseInstant(rsvpClosesAt) ?? Infinity);
}

/**
 * An open deadline isn't enough: the event's lifecycle must also allow attendance.
 */
export function canSubmitGoingMaybeRsvp(check: RsvpDeadlineCheck & { lifecycle: EventLifecycle }): boolean {
  return isEventAttendanceOpen(check.lifecycle) && isRsvpDeadlineOpen(check);
}
