import { CLOCK_TIME, resolveFormatterLocale } from '@/core/format/dateText';
import { getDateTimeFormat } from '@/core/time/formatters';
import { parseInstant } from '@/core/time/instants';

const DAY_AND_TIME = { weekday: 'short', month: 'short', day: 'numeric', ...CLOCK_TIME } as const;

/** The offset of `startsAt` is the venue's, so its wall time is the venue's local time. */
export function formatSharedEventTime(startsAt: string | undefined, language: string): string {
  const [, wallTime] = /^(\d{4}-\d\d-\d\dT\d\d:\d\d).*[+-]\d\d:\d\d$/.exec(startsAt ?? '') ?? [];
  const start = parseInstant(wallTime ? `${wallTime}:00Z` : startsAt);
  const fields = { ...DAY_AND_TIME, timeZone: wallTime && 'UTC' };
  return start === null ? '' : getDateTimeFormat(resolveFormatterLocale(language), fields).format(start);
}
