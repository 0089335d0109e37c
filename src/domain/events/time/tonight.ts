import { addDaysToDayKey } from '@/core/time/calendarDays';
import { parseInstant } from '@/core/time/instants';
import { getDefaultDeviceTimeZone } from '@/core/time/zones';

import { isPastEvent, type TimedRecord } from './eventTimeStatus';
import { utcInstantToCivilClock, zonedTimeToUtc } from './eventTimeZone';

const OPENS_HOUR = 17;
const CLOSES_HOUR = 6;

/** In epoch milliseconds, the end excluded. */
export type TimeWindow = { from: number; to: number };

/** From 17:00 to 06:00. In the small hours it is still the night that began yesterday. */
export function resolveTonight(now: Date, timeZone: string): TimeWindow {
  const clock = utcInstantToCivilClock(now, timeZone);
  const evening = clock.hour < CLOSES_HOUR ? addDaysToDayKey(clock.date, -1) : clock.date;
  const at = (day: string, hour: number) => zonedTimeToUtc(day, hour, 0, 0, timeZone).getTime();
  return { from: at(evening, OPENS_HOUR), to: at(addDaysToDayKey(evening, 1), CLOSES_HOUR) };
}

/** Begins tonight, and is not over. Without a zone, on the device's clock. */
export function isTonight(event: TimedRecord, now: Date, timeZone?: string | null): boolean {
  const start = parseInstant(event.startTime);
  const { from, to } = resolveTonight(now, timeZone || getDefaultDeviceTimeZone());
  return start !== null && start >= from && start < to && !isPastEvent(event, now);
}
