import { parseDayKey } from './calendarDays';
import { type Instant, toIso } from './instants';
import { getZoneOffsetMs, zonedTimeToInstant } from './zones';

/** A date and a time of day, as members pick them: a day key, and "HH:MM" in 24-hour format. */
export interface ClockFields {
  date: string;
  time: string;
}

/** If the time zone is missing or unknown, the device's is used. */
export function readClockFields(instant: Instant, timeZone?: string | null): ClockFields {
  const shown = toIso(Number(instant) + getZoneOffsetMs(instant, timeZone));
  return { date: shown.slice(0, 10), time: shown.slice(11, 16) };
}

/** Also null for a day that doesn't exist, and for a time that is skipped when the clocks change. */
export function parseClockFields({ date, time }: ClockFields, timeZone?: string | null): number | null {
  const day = parseDayKey(date);
  const clock = /^(\d{2}):(\d{2})$/.exec(time);
  if (!day || !clock) return null;

  const instant = zonedTimeToInstant({ ...day, hour: Number(clock[1]), minute: Number(clock[2]) }, timeZone);
  const shown = readClockFields(instant, timeZone);
  return shown.date === date && shown.time === time ? instant : null;
}
