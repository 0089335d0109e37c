import { addDaysToDayKey } from '@/core/time/calendarDays';
import { DAY_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { getDefaultDeviceTimeZone } from '@/core/time/zones';

import { isPastEvent, type TimedRecord } from './eventTimeStatus';
import { utcInstantToCivilClock, zonedTimeToUtc } from './eventTimeZone';

const OPENS_HOUR = 17;
const CLOSES_HOUR = 6;

/** In milliseconds since 1970. The end isn't part of the window. */
export type TimeWindow = { from: number; to: number };

const isNightHour = (hour: number) => hour < CLOSES_HOUR || hour >= OPENS_HOUR;

/**
 * Returns the window for "tonight", from 17:00 to 06:00. After midnight, it covers both the current night and the
 * coming evening. Someone who searches at half past midnight may want either.
 */
export function resolveTonight(now: Date, timeZone: string): TimeWindow {
  const { date, hour } = utcInstantToCivilClock(now, timeZone);
  const at = (day: string, opensOrCloses: number) =>
    zonedTimeToUtc(day, opensOrCloses, 0, 0, timeZone).getTime();
  return {
    from: at(hour < CLOSES_HOUR ? addDaysToDayKey(date, -1) : date, OPENS_HOUR),
    to: at(addDaysToDayKey(date, 1), CLOSES_HOUR),
  };
}

export function isTonight(event: TimedRecord, now: Date, timeZone?: string | null): boolean {
  const start = parseInstant(event.startTime);
  // Most events are days away. Return early for them, because calculations with time zones are slow.
  if (start === null || Math.abs(start - now.getTime()) > 2 * DAY_MS) return false;

  const zone = timeZone || getDefaultDeviceTimeZone();
  const { from, to } = resolveTonight(now, zone);
  return (
    start >= from &&
    start < to &&
    isNightHour(utcInstantToCivilClock(start, zone).hour) &&
    !isPastEvent(event, now)
  );
}
