import { formatAppDateTime } from '@/core/format/dateText';

/** Says when a shared event starts on the venue's own clock, which the time's offset tells. */
export function formatSharedEventTime(startsAt: string | undefined, language: string): string {
  const [, wallTime] = /^(\d{4}-\d\d-\d\dT\d\d:\d\d).*[+-]\d\d:\d\d$/.exec(startsAt ?? '') ?? [];
  return formatAppDateTime(
    wallTime ? `${wallTime}:00Z` : startsAt,
    {
      weekday: 'short',
      month: 'short',
      day: 'numeric',
      hour: 'numeric',
      minute: '2-digit',
      timeZone: wallTime && 'UTC',
    },
    language,
  );
}
