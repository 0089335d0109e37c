import { formatAppDateTime } from '@/core/format/dateText';
import { currentTime } from '@/core/time/clock';
import { parseClockFields } from '@/core/time/clockFields';
import { getDefaultDeviceTimeZone, getZonedParts, isValidIanaTimeZone } from '@/core/time/zones';

interface Choice<Value> {
  value: Value | null;
  minimum?: Value;
  maximum?: Value;
  onChange: (value: Value) => void;
}

type ClockChoice = { mode: 'date' | 'time'; timeZone?: undefined } & Choice<string>;
/** In the device's time zone, unless `timeZone` is given. */
type InstantChoice = { mode: 'datetime'; timeZone?: string | null } & Choice<number>;

/**
 * The values depend on the mode: a `date` is "YYYY-MM-DD" and a `time` is "HH:MM", both without a time zone. A
 * `datetime` is an instant in epoch milliseconds.
 */
export type DateTimeChoice = ClockChoice | InstantChoice;

type Kind = Pick<DateTimeChoice, 'mode' | 'timeZone'>;

const SHOWN_FIELDS: Record<Kind['mode'], Intl.DateTimeFormatOptions> = {
  date: { weekday: 'short', month: 'short', day: 'numeric' },
  time: { hour: 'numeric', minute: '2-digit' },
  datetime: { weekday: 'short', month: 'short', day: 'numeric', hour: 'numeric', minute: '2-digit' },
};

/** Days and times of day are handled in UTC, so that all three modes can be compared and formatted in the same way. */
export const timeZoneOf = ({ mode, timeZone }: Kind) => (mode === 'datetime' ? timeZone : 'UTC');

export function toInstant(value: string | number | null | undefined): number | null {
  if (typeof value !== 'string') return value ?? null;
  const fields = value.includes(':') ? { date: '1970-01-01', time: value } : { date: value, time: '00:00' };
  return parseClockFields(fields, 'UTC');
}

export function formatChoice(choice: Kind, instant: number | null, language: string): string {
  if (instant === null) return '';
  const timeZone = timeZoneOf(choice) ?? undefined;
  const isThisYear = getZonedParts(instant, timeZone).year === getZonedParts(currentTime(), timeZone).year;
  const year = isThisYear || choice.mode === 'time' ? undefined : 'numeric';
  return formatAppDateTime(instant, { ...SHOWN_FIELDS[choice.mode], year, timeZone }, language);
}

export function findForeignPlace({ timeZone }: Kind): string | null {
  if (!timeZone || timeZone === getDefaultDeviceTimeZone() || !isValidIanaTimeZone(timeZone)) return null;
  return timeZone.split('/').at(-1)?.replaceAll('_', ' ') ?? null;
}
