import { trimToEmpty } from '@/core/text/trim';
import { getWeekday, parseDayKey } from '@/core/time/calendarDays';
import { getDateTimeFormat } from '@/core/time/formatters';
import { getDefaultDeviceTimeZone, isValidIanaTimeZone } from '@/core/time/zones';

const WEEKDAY_LABELS = ['Sun', 'Mon', 'Tue', 'Wed', 'Thu', 'Fri', 'Sat'];
const MONTH_LABELS = [
  'January',
  'February',
  'March',
  'April',
  'May',
  'June',
  'July',
  'August',
  'September',
  'October',
  'November',
  'December',
];

/** "Sat July 4". */
export function formatCreateWhenSegmentDate(date: string | null | undefined): string {
  const dayKey = trimToEmpty(date);
  const day = parseDayKey(dayKey);
  return day
    ? `${WEEKDAY_LABELS[getWeekday(dayKey)]} ${MONTH_LABELS[day.month - 1]} ${day.day}`
    : 'Pick date';
}

/** "EDT"; the zone's id when the device knows no short name for it. */
export function getTimezoneShortLabel(timeZone: string | null | undefined, at = new Date()): string {
  const zone = timeZone?.trim() || getDefaultDeviceTimeZone();
  if (!isValidIanaTimeZone(zone) || Number.isNaN(at.getTime())) return zone;
  const parts = getDateTimeFormat('en-US', { timeZone: zone, timeZoneName: 'short' }).formatToParts(at);
  return parts.find((part) => part.type === 'timeZoneName')?.value.trim() || zone;
}
