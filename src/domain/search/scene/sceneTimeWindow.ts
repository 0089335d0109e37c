import type { MaybeText } from '@/core/text/maybeText';
import { getCalendarDayKey, startOfDay } from '@/core/time/calendarDays';
import { currentDate } from '@/core/time/clock';
import { HOUR_MS } from '@/core/time/durations';
import { getZonedParts, zonedTimeToInstant } from '@/core/time/zones';
import { resolveTonight, type TimeWindow } from '@/domain/events/time/tonight';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';

import type { NamedDate } from '../questions/namedDate';
import type { SceneSearchParsedQuery } from './parsedQuery';

type AskedTime = Pick<
  SceneSearchParsedQuery,
  'timeFilter' | 'weekday' | 'period' | 'month' | 'day' | 'eitherTime'
>;

const SATURDAY = 6;
const NIGHT_MS = 6 * HOUR_MS;

function resolveDays(now: Date, zone: string, first: number, count = 1): TimeWindow {
  return { from: startOfDay(now, zone, first), to: startOfDay(now, zone, first + count) };
}

/** Skips a month that is too short for the day. The month after it is always long enough. */
function findMonthWithDay(day: number, year: number, month: number): number {
  const daysInMonth = new Date(Date.UTC(year, month, 0)).getUTCDate();
  return day > daysInMonth ? month + 1 : month;
}

/** Returns the next time that the named month or day occurs. The current month or day counts too. */
function resolveDate({ month, day }: NamedDate, now: Date, zone: string): TimeWindow {
  // The night belongs to the day before. For example, New Year's Eve isn't over at midnight.
  const today = getZonedParts(day === undefined ? now : now.getTime() - NIGHT_MS, zone);
  const isDayOver = day !== undefined && day < today.day;
  // Month 13 is January of the next year.
  const next = month ?? findMonthWithDay(day ?? 1, today.year, today.month + Number(isDayOver));
  const isOver = next < today.month || (next === today.month && isDayOver);
  const start = { year: today.year + Number(isOver), month: next, day: day ?? 1 };
  const end = day === undefined ? { ...start, month: next + 1 } : { ...start, day: day + 1 };
  return { from: zonedTimeToInstant(start, zone), to: zonedTimeToInstant(end, zone) };
}

/** Returns the named period or date, without looking at the weekday. */
function resolvePeriod(parsed: AskedTime, now: Date, zone: string): TimeWindow | null {
  const { weekday: today, month } = getZonedParts(now, zone);
  const namesDate = parsed.month !== undefined || parsed.day !== undefined;
  switch (parsed.period) {
    case 'this_week':
      return resolveDays(now, zone, 0, 7);
    case 'next_week':
      // Start on the next Monday.
      return resolveDays(now, zone, (8 - today) % 7 || 7, 7);
    case 'next_weekend':
      return resolveDays(now, zone, SATURDAY - today + 7, 2);
    case 'after_tomorrow':
      return resolveDays(now, zone, 2, 7);
    case 'this_month':
      return resolveDate(namesDate ? parsed : { month }, now, zone);
    case 'next_month':
      return resolveDate({ month: (month % 12) + 1, ...parsed }, now, zone);
    default:
      return namesDate ? resolveDate(parsed, now, zone) : null;
  }
}

/**
 * Returns the time from the first to the last such weekday of the period, as in "Saturdays in February". If there is no
 * period, or if it has no such weekday left, returns the next one.
 */
function resolveWeekday(weekday: number, period: TimeWindow | null, now: Date, zone: string): TimeWindow {
  const next = (weekday - getZonedParts(now, zone).weekday + 7) % 7;
  const found: TimeWindow[] = [];
  for (let offset = next; period && startOfDay(now, zone, offset) < period.to; offset += 7) {
    const day = resolveDays(now, zone, offset);
    if (day.from >= period.from) found.push(day);
  }
  const first = found[0] ?? resolveDays(now, zone, next);
  const last = found.at(-1) ?? first;
  return { from: first.from, to: last.to };
}

export function resolveSceneSearchWindow(
  parsed: AskedTime,
  cityKey: MaybeText,
  now = currentDate(),
): TimeWindow | null {
  const { eitherTime, ...shared } = parsed;
  if (eitherTime) {
    const windows = eitherTime.flatMap(
      (time) => resolveSceneSearchWindow({ ...shared, ...time }, cityKey, now) ?? [],
    );
    return {
      from: Math.min(...windows.map(({ from }) => from)),
      to: Math.max(...windows.map(({ to }) => to)),
    };
  }
  const zone = resolveDiscoveryCityTimezone(cityKey);
  switch (parsed.timeFilter) {
    case 'now':
      return { from: now.getTime(), to: now.getTime() + 1 };
    case 'tonight':
      return resolveTonight(now, zone);
    case 'today':
      return resolveDays(now, zone, 0);
    case 'tomorrow':
      return resolveDays(now, zone, 1);
    case 'this_weekend': {
      // On a Sunday, use the current weekend.
      const today = getZonedParts(now, zone).weekday;
      return resolveDays(now, zone, today === 0 ? -1 : SATURDAY - today, 2);
    }
    default: {
      const period = resolvePeriod(parsed, now, zone);
      return parsed.weekday === undefined ? period : resolveWeekday(parsed.weekday, period, now, zone);
    }
  }
}

/** Returns whole days, because the backend is asked for a city's events by day. */
export function resolveSceneSearchDays(
  parsed: AskedTime,
  cityKey: MaybeText,
  now = currentDate(),
): { startDate: string; endDate: string } | null {
  const window = resolveSceneSearchWindow(parsed, cityKey, now);
  const zone = resolveDiscoveryCityTimezone(cityKey);
  return (
    window && {
      startDate: getCalendarDayKey(window.from, zone),
      endDate: getCalendarDayKey(window.to - 1, zone),
    }
  );
}
