import type { MaybeText } from '@/core/text/maybeText';
import { DAY_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';

export type CalendarDateBounds = { fromIso: string; toIso: string };

function midnightUtc(day: MaybeText): number | null {
  const ms = Date.parse(`${day}T00:00:00.000Z`);
  return Number.isFinite(ms) && toIso(ms).slice(0, 10) === day ? ms : null;
}

/** Adds a day at each end, so that the bounds include these dates in every time zone. */
export function resolveDiscoveryCalendarDateBounds(
  startDate: MaybeText,
  endDate: MaybeText,
): CalendarDateBounds | null {
  const start = midnightUtc(startDate);
  const end = midnightUtc(endDate);
  if (start === null || end === null || start > end) return null;
  return { fromIso: toIso(start - DAY_MS), toIso: toIso(end + 2 * DAY_MS - 1) };
}
