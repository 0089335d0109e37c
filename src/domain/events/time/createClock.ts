/*
 * Converts between the date and time texts of the create form and instants in UTC. Texts are
 * checked against strict patterns first, and unreadable input gives null instead of an exception.
 * The schedule code builds on the minute arithmetic and on `civilClockToUtcMs`.
 */
import type { MaybeText } from '@/core/text/maybeText';
import { trimToEmpty } from '@/core/text/trim';
import { parseInstant, toIso } from '@/core/time/instants';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';

import { utcInstantToCivilClock, zonedTimeToUtc } from './eventTimeZone';

// The create form uses YYYY-MM-DD for a day and 24-hour HH:mm for a time, in the event's time zone.

export const CREATE_DATE_ISO_REGEX = /^\d{4}-\d{2}-\d{2}$/;
export const CREATE_TIME_HHMM_REGEX = /^([01]\d|2[0-3]):([0-5]\d)$/;
export const MINUTES_PER_DAY = 1440;

export function parseCreateTimeParts(time: MaybeText): { hour: number; minute: number } | null {
  const match = CREATE_TIME_HHMM_REGEX.exec(trimToEmpty(time));
  return match && { hour: Number(match[1]), minute: Number(match[2]) };
}

export function isValidCreateTimeHHmm(time: MaybeText): boolean {
  return parseCreateTimeParts(time) !== null;
}

/**
 * `19:30` gives 1170. Midnight gives 0, so callers must compare with null and not test for truth.
 */
export function parseMinutesOfDay(time: MaybeText): number | null {
  const parts = parseCreateTimeParts(time);
  return parts && parts.hour * 60 + parts.minute;
}

export function formatMinutesOfDay(minutes: number): string {
  // The remainder of a negative number is negative in JavaScript, hence the second step: -30
  // becomes 1410, or `23:30`, and 1530 becomes 90, or `01:30`.
  const wrapped = ((minutes % MINUTES_PER_DAY) + MINUTES_PER_DAY) % MINUTES_PER_DAY;
  return [Math.floor(wrapped / 60), wrapped % 60].map((part) => String(part).padStart(2, '0')).join(':');
}

/** Uses the device's time zone if `timeZone` is missing or unknown. */
export function civilClockToUtcMs(
  date: MaybeText,
  time: MaybeText,
  timeZone?: string,
  daysLater = 0,
): number | null {
  const dayKey = trimToEmpty(date);
  const parts = parseCreateTimeParts(time);
  if (!parts || !CREATE_DATE_ISO_REGEX.test(dayKey)) return null;
  // Adding to the local hour, not to the instant, keeps the clock time the same when the clocks
  // change between the two days. The pattern lets a day such as `2026-02-31` through, and it runs
  // on to 3 March.
  return zonedTimeToUtc(dayKey, parts.hour + 24 * daysLater, parts.minute, 0, timeZone?.trim()).getTime();
}

export function civilClockToUtcIso(date: MaybeText, time: MaybeText, timeZone?: string): string | null {
  const instant = civilClockToUtcMs(date, time, timeZone);
  return instant === null ? null : toIso(instant);
}

export function utcIsoToCreateDateAndTime(
  iso: MaybeText,
  cityKey: MaybeText,
  timeZone = resolveDiscoveryCityTimezone(cityKey),
): { date: string; time: string } | null {
  const instant = parseInstant(iso);
  if (instant === null) return null;
  const { date, hour, minute } = utcInstantToCivilClock(instant, timeZone);
  return { date, time: formatMinutesOfDay(hour * 60 + minute) };
}
