import { formatAppDateTime } from '@/core/format/dateText';
import { parseClockFields } from '@/core/time/clockFields';
import { getDefaultDeviceTimeZone, getZonedParts, isValidIanaTimeZone } from '@/core/time/zones';

interface Choice<Value> {
  value: Value | null;
  /** The earliest and the latest that may be chosen. */
  minimum?: Value;
  maximum?: Value;
  onChange: (value: Value) => void;
}

type ClockChoice = { mode: 'date' | 'time'; timeZone?: undefined } & Choice<string>;
/** In the device's time zone, unless another is given. */
type InstantChoice = { mode: 'datetime'; timeZone?: string | null } & Choice<number>;

/** A day is a key (YYYY-MM-DD) and a time of day is "HH:MM": neither has a zone. Both together are an instant. */
export type DateTimeChoice = ClockChoice | InstantChoice;

type Kind = Pick<DateTimeChoice, 'mode' | 'timeZone'>;

const SHOWN_FIELDS: Record<Kind['mode'], Intl.DateTimeFormatOptions> = {
  date: { weekday: 'short', month: 'short', day: 'numeric' },
  time: { hour: 'numeric', minute: '2-digit' },
  datetime: { weekday: 'short', month: 'short', day: 'numeric', hour: 'numeric', minute: '2-digit' },
};

/** Days and times of day are read on the clock of UTC, so that all three can be compared and written alike. */
export const clockOf = ({ mode, timeZone }: Kind) => (mode === 'datetime' ? timeZone : 'UTC');

export function toInstant(value: string | number | null | undefined): number | null {
  if (typeof value !== 'string') return value ?? null;
  const fields = value.includes(':') ? { date: '1970-01-01', time: value } : { date: value, time: '00:00' };
  return parseClockFields(fields, 'UTC');
}

/** The year shows only when it is not the current one. */
export function formatChoice(choice: Kind, instant: number | null, language: string): string {
  if (instant === null) return '';
  const timeZone = clockOf(choice) ?? undefined;
  const isThisYear = getZonedParts(instant, timeZone).year === getZonedParts(Date.now(), timeZone).year;
  const year = isThisYear || choice.mode === 'time' ? undefined : 'numeric';
  return formatAppDateTime(instant, { ...SHOWN_FIELDS[choice.mode], year, timeZone }, language);
}

/** "New York" for a choice on that city's clock, when the device's is another. */
export function findForeignPlace({ timeZone }: Kind): string | null {
  if (!timeZone || timeZone === getDefaultDeviceTimeZone() || !isValidIanaTimeZone(timeZone)) return null;
  return timeZone.split('/').at(-1)?.replaceAll('_', ' ') ?? null;
}
