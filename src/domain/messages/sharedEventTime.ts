import { CLOCK_TIME, resolveFormatterLocale } from '@/core/format/dateText';
import { getDateTimeFormat } from '@/core/time/formatters';
import { parseInstant } from '@/core/time/instants';

const DAY_AND_TIME = { weekday: 'short', month: 'short', day: 'numeric', ...CLOCK_TIME } as const;

/**
 * Says when a shared event starts on the venue's own clock, which the time's offset tells. It is written like the times
 * of the messages around it.
 */
export function formatSharedEventTime(startsAt: string | undefined, language: string): string {
  const [, wallTime] = /^(\d{4}-\d\d-\d\dT\d\d:\d\d).*[+-]\d\d:\d\d$/.exec(startsAt ?? '') ?? [];
  const start = parseInstant(wallTime ? `${wallTime}:00Z` : startsAt);
  const fields = { ...DAY_AND_TIME, timeZone: wallTime && 'UTC' };
  return start === null ? '' : getDateTimeFormat(resolveFormatterLocale(language), fields).format(start);
}
