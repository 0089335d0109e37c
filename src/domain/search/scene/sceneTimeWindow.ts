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

export function resolveSceneSearchWindow(
  parsed: AskedTime,
  cityKey: MaybeText,
  now = currentDate(),
): TimeWindow | null {
  if (parsed.eitherTime) {
    const windows = parsed.eitherTime.flatMap((time) => resolveSceneSearchWindow(time, cityKey, now) ?? []);
    return {
      from: Math.min(...windows.map(({ from }) => from)),
      to: Math.max(...windows.map(({ to }) => to)),
    };
  }
  const zone = resolveDiscoveryCityTimezone(cityKey);
  const { weekday: today, month } = getZonedParts(now, zone);
  const days = (first: number, count = 1) => ({
    from: startOfDay(now, zone, first),
    to: startOfDay(now, zone, first + count),
  });
  switch (parsed.timeFilter) {
    case 'now':
      return { from: now.getTime(), to: now.getTime() + 1 };
    case 'tonight':
      return resolveTonight(now, zone);
    case 'today':
      return days(0);
    case 'tomorrow':
      return days(1);
    case 'this_weekend':
      // On a Sunday, use the current weekend.
      return days(today === 0 ? -1 : SATURDAY - today, 2);
    default:
      if (parsed.weekday !== undefined) return days((parsed.weekday - today + 7) % 7);
      break;
  }
  const namesDate = parsed.month !== undefined || parsed.day !== undefined;
  switch (parsed.period) {
    case 'this_week':
      return days(0, 7);
    case 'next_week':
      // Start on the next Monday.
      return days((8 - today) % 7 || 7, 7);
    case 'next_weekend':
      return days(SATURDAY - today + 7, 2);
    case 'this_month':
      return resolveDate(namesDate ? parsed : { month }, now, zone);
    case 'next_month':
      return resolveDate({ month: (month % 12) + 1, ...parsed }, now, zone);
    default:
      return namesDate ? resolveDate(parsed, now, zone) : null;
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
