import { trimToUndefined } from '@/core/text/trim';
import { getCalendarDayKey } from '@/core/time/calendarDays';
import { toIso, type Instant } from '@/core/time/instants';
import { getZonedParts, isValidIanaTimeZone, zonedTimeToInstant } from '@/core/time/zones';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';

import type { DiscoveryEvent } from '../discoveryEvent';

export interface EventZoneInput {
  timeZone?: string | null;
  cityKey?: string | null;
}

export function resolveEventTimeZone({ timeZone, cityKey }: EventZoneInput): string {
  const given = timeZone?.trim();
  return given && isValidIanaTimeZone(given) ? given : resolveDiscoveryCityTimezone(cityKey);
}

/** Event times are shown in the venue's time zone, since travellers need the local time. */
export function resolveDiscoveryEventTimeZone({
  sourcePayload,
  cityKey,
}: Pick<DiscoveryEvent, 'sourcePayload' | 'cityKey'>): string {
  return resolveEventTimeZone({ timeZone: trimToUndefined(sourcePayload?.timezone), cityKey });
}

/** Days and hours that are too high continue in the next month or day. */
export function zonedTimeToUtc(
  dayKey: string,
  hour: number,
  minute: number,
  second: number,
  timeZone?: string,
): Date {
  const [year = NaN, month = NaN, day = NaN] = dayKey.split('-').map(Number);
  if (Number.isNaN(year + month + day)) return new Date(NaN);
  return new Date(zonedTimeToInstant({ year, month, day, hour, minute, second }, timeZone));
}

export function utcInstantToCivilClock(
  instant: Instant,
  timeZone: string,
): { date: string; hour: number; minute: number } {
  const { hour, minute } = getZonedParts(instant, timeZone);
  return { date: getCalendarDayKey(instant, timeZone), hour, minute };
}

export interface DayBounds {
  readonly dayKey: string;
  readonly startIso: string;
  /** Exclusive: the next local midnight. */
  readonly endIso: string;
}

// Caches the latest day for each time zone. Filters need it for every event of a feed, and nearly always for the same
// day.
const latestBoundsByZone = new Map<string, DayBounds>();

export function getTodayBoundsInTimezone(now: Instant, timeZone: string): DayBounds {
  const nowIso = toIso(now);
  const latest = latestBoundsByZone.get(timeZone);
  if (latest && latest.startIso <= nowIso && nowIso < latest.endIso) return latest;

  const dayKey = getCalendarDayKey(now, timeZone);
  const bounds = {
    dayKey,
    startIso: toIso(zonedTimeToUtc(dayKey, 0, 0, 0, timeZone)),
    endIso: toIso(zonedTimeToUtc(dayKey, 24, 0, 0, timeZone)),
  };
  latestBoundsByZone.set(timeZone, bounds);
  return bounds;
}
