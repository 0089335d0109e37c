/*
 * Turns the form's date, start and end into a schedule in UTC, and keeps the end sensible while
 * the user edits. An end that isn't later than the start is read as a time on the next day.
 * `toEventScheduleUtc` does the conversion, and `resolveEventScheduleUtc` adds the minimum
 * duration, which the validity check and the update of the start rely on.
 */
import { trimToEmpty } from '@/core/text/trim';
import { MINUTE_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';

import { civilClockToUtcMs, formatMinutesOfDay, parseMinutesOfDay } from './createClock';
import { resolveEventTimeZone, type EventZoneInput } from './eventTimeZone';

export const DEFAULT_EVENT_DURATION_MINUTES = 120;
export const MIN_EVENT_DURATION_MINUTES = 30;
const NOON_MINUTES = 720;

export interface CreateScheduleInput extends EventZoneInput {
  date?: string | null;
  startTime?: string | null;
  endTime?: string | null;
}

export interface EventScheduleUtc {
  timeZone: string;
  startsAt: string;
  endsAt: string;
  startMs: number;
  endMs: number;
  spansNextDay: boolean;
}

/**
 * Returns null if the date or either time is unreadable. It doesn't check the duration, so use
 * `resolveEventScheduleUtc` where a short event must be refused.
 */
export function toEventScheduleUtc(input: CreateScheduleInput): EventScheduleUtc | null {
  const timeZone = resolveEventTimeZone(input);
  const startMs = civilClockToUtcMs(input.date, input.startTime, timeZone);
  const sameDayEndMs = civilClockToUtcMs(input.date, input.endTime, timeZone);
  if (startMs === null || sameDayEndMs === null) return null;

  const spansNextDay = sameDayEndMs <= startMs;
  // Converts the end again for the next day, since adding 24 hours could miss the local time. In
  // New York, 04:00 on 7 March 2026 plus 24 hours is 05:00, because the clocks go forward that
  // night.
  const endMs = spansNextDay ? civilClockToUtcMs(input.date, input.endTime, timeZone, 1) : sameDayEndMs;
  if (endMs === null) return null;
  return { timeZone, startsAt: toIso(startMs), endsAt: toIso(endMs), startMs, endMs, spansNextDay };
}

export function resolveEventScheduleUtc(input: CreateScheduleInput): EventScheduleUtc | null {
  const schedule = toEventScheduleUtc(input);
  return schedule && schedule.endMs - schedule.startMs >= MIN_EVENT_DURATION_MINUTES * MINUTE_MS
    ? schedule
    : null;
}

export function hasValidCreateEventSchedule(input: CreateScheduleInput): boolean {
  return resolveEventScheduleUtc(input) !== null;
}

/**
 * The result wraps at midnight: a start at `23:30` gives `01:30`.
 */
export function suggestDefaultEndTime(
  startTime: string | null | undefined,
  minutes = DEFAULT_EVENT_DURATION_MINUTES,
): string | null {
  const start = parseMinutesOfDay(startTime);
  return start === null ? null : formatMinutesOfDay(start + minutes);
}

/** Corrects an end at 12:00 to midnight if the event starts in the afternoon or evening. */
export function normalizeOvernightEndTime(startTime: string, endTime: string): string {
  // An unreadable start counts as 0, which leaves the end alone. So does a start at exactly 12:00.
  const startsAfterNoon = (parseMinutesOfDay(startTime) ?? 0) > NOON_MINUTES;
  return startsAfterNoon && parseMinutesOfDay(endTime) === NOON_MINUTES ? '00:00' : endTime;
}

export function applyCreateStartTimeUpdate(update: {
  nextStartTime: string;
  endTime?: string | null;
  date?: string | null;
}): { startTime: string; endTime: string } {
  const startTime = update.nextStartTime.trim();
  const endTime = trimToEmpty(update.endTime);
  // Keeps the user's end as long as it still makes a valid schedule, even one that now ends the
  // next day. If the new start is unreadable, no end can be suggested and the old one stays.
  if (hasValidCreateEventSchedule({ date: update.date, startTime, endTime })) return { startTime, endTime };
  return { startTime, endTime: suggestDefaultEndTime(startTime) ?? endTime };
}
