import { DAY_MS } from './durations';
import { type Instant, toIso } from './instants';
import { getZonedParts, type WallTime, zonedTimeToInstant } from './zones';

// A day key is a calendar day as "YYYY-MM-DD". Day keys sort and compare as text.

const dayKeyAtUtc = (instant: number) => toIso(instant).slice(0, 10);
const utcMidnightOf = (dayKey: string) => Date.parse(`${dayKey}T00:00:00Z`);

export function formatDayKey({ year, month, day }: WallTime): string {
  return dayKeyAtUtc(Date.UTC(year, month - 1, day));
}

export function getCalendarDayKey(instant: Instant, timeZone?: string | null): string {
  return formatDayKey(getZonedParts(instant, timeZone));
}

/** Null if the text isn't an existing day. */
export function parseDayKey(text: string | null | undefined): WallTime | null {
  const match = /^(\d{4})-(\d{2})-(\d{2})$/.exec(text ?? '');
  if (!match) return null;
  const date = { year: Number(match[1]), month: Number(match[2]), day: Number(match[3]) };
  return formatDayKey(date) === text ? date : null;
}

export function addDaysToDayKey(dayKey: string, days: number): string {
  return dayKeyAtUtc(utcMidnightOf(dayKey) + days * DAY_MS);
}

export function daysBetween(fromDayKey: string, toDayKey: string): number {
  return (utcMidnightOf(toDayKey) - utcMidnightOf(fromDayKey)) / DAY_MS;
}

/** 0 for Sunday. */
export function getWeekday(dayKey: string): number {
  return new Date(utcMidnightOf(dayKey)).getUTCDay();
}

/** How many calendar days after `now` the instant falls: 0 today, 1 tomorrow, -1 yesterday. */
export function calendarDaysFrom(now: Instant, instant: Instant, timeZone?: string | null): number {
  return daysBetween(getCalendarDayKey(now, timeZone), getCalendarDayKey(instant, timeZone));
}

/**
 * The midnight at which the instant's day starts, in epoch milliseconds. With `daysLater`, the midnight of a later day.
 */
export function startOfDay(instant: Instant, timeZone?: string | null, daysLater = 0): number {
  const { year, month, day } = getZonedParts(instant, timeZone);
  return zonedTimeToInstant({ year, month, day: day + daysLater }, timeZone);
}
