import { formatAppDateTime } from '@/core/format/dateText';
import {
  addDaysToDayKey,
  daysBetween,
  formatDayKey,
  getWeekday,
  parseDayKey,
} from '@/core/time/calendarDays';
import { currentTime } from '@/core/time/clock';
import { parseClockFields, readClockFields } from '@/core/time/clockFields';

export interface MonthGridCell {
  /** Null before the month's first day and after its last. */
  isoDate: string | null;
  dayOfMonth: number | null;
  isToday: boolean;
}

const BLANK: MonthGridCell = { isoDate: null, dayOfMonth: null, isToday: false };
const ANY_SUNDAY = '2026-02-01';

/** Defaults to the device's time zone. */
export const todayKey = (timeZone?: string) => readClockFields(currentTime(), timeZone).date;

/** The first day of the month that is this many months away. */
export function shiftMonth(date: string, months: number): string {
  const day = parseDayKey(date) ?? parseDayKey(todayKey());
  const index = (day?.year ?? 0) * 12 + (day?.month ?? 1) - 1 + months;
  return formatDayKey({
    year: Math.floor(index / 12),
    month: (index % 12) + 1,
    day: 1,
    hour: 0,
    minute: 0,
    second: 0,
  });
}

/** Weeks of seven days, starting on Sunday. */
export function buildMonthGrid(date: string, today = todayKey()): MonthGridCell[] {
  const first = shiftMonth(date, 0);
  const length = daysBetween(first, shiftMonth(date, 1));
  const blanks = getWeekday(first);
  return Array.from({ length: Math.ceil((blanks + length) / 7) * 7 }, (_, index) => {
    const offset = index - blanks;
    if (offset < 0 || offset >= length) return BLANK;
    const isoDate = addDaysToDayKey(first, offset);
    return { isoDate, dayOfMonth: offset + 1, isToday: isoDate === today };
  });
}

/** Calendar days have no time zone, so this parses and formats them in UTC. */
export function formatDay(dayKey: string, fields: Intl.DateTimeFormatOptions, language?: string): string {
  const noon = parseClockFields({ date: dayKey, time: '12:00' }, 'UTC');
  return noon === null ? '' : formatAppDateTime(noon, { ...fields, timeZone: 'UTC' }, language);
}

export function formatMonthYearLabel(date: string, language?: string): string {
  return formatDay(shiftMonth(date, 0), { month: 'long', year: 'numeric' }, language);
}

export function listWeekdayLabels(language?: string): string[] {
  return Array.from({ length: 7 }, (_, day) =>
    formatDay(addDaysToDayKey(ANY_SUNDAY, day), { weekday: 'narrow' }, language),
  );
}
