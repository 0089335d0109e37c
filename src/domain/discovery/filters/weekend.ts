import { getCalendarDayKey, getWeekday, startOfDay } from '@/core/time/calendarDays';
import { parseInstant } from '@/core/time/instants';

const SUNDAY = 0;
const SATURDAY = 6;

export function startsThisWeekend(startTime: string, now: Date, timeZone: string): boolean {
  const start = parseInstant(startTime);
  const weekday = getWeekday(getCalendarDayKey(now, timeZone));
  const toSaturday = weekday === SUNDAY ? -1 : SATURDAY - weekday;
  return (
    start !== null &&
    start >= startOfDay(now, timeZone, toSaturday) &&
    start < startOfDay(now, timeZone, toSaturday + 2)
  );
}
