import { HOUR_MS } from '@/core/time/durations';
import { getZonedParts, zonedTimeToInstant } from '@/core/time/zones';
import type { SupportedCity } from '@/domain/geography/cityTypes';

import type { EventFormat } from './programme/eventFormat';

const PROGRAMME_DAYS = 29;
/**
 * In every city, the first events are live when the backend starts, the next two start soon, and some more take place
 * today.
 */
const LIVE_COUNT = 3;
const SOON_COUNT = 2;
/** This many events can start at any hour, regardless of their format's hours. */
export const ANY_HOUR_COUNT = LIVE_COUNT + SOON_COUNT;
const TODAY_COUNT = 10;
const LIVE_HOURS = 7;

export interface ProgrammeEvent {
  /** The event's position in its city's programme. It decides the event's day. */
  index: number;
  format: EventFormat;
  place: { city: SupportedCity };
}

function span(start: number, hours: number) {
  return {
    starts_at: new Date(start).toISOString(),
    ends_at: new Date(start + hours * HOUR_MS).toISOString(),
  };
}

export function localSpan(
  now: Date,
  timeZone: string,
  daysAhead: number,
  [hour, length]: readonly [number, number],
) {
  const { year, month, day } = getZonedParts(now, timeZone);
  return span(zonedTimeToInstant({ year, month, day: day + daysAhead, minute: hour * 60 }, timeZone), length);
}

export function isLiveAtStart({ index }: ProgrammeEvent) {
  return index < LIVE_COUNT;
}

/** Most events take place in the first week, as in real listings. */
export const daysUntil = (index: number) =>
  index < TODAY_COUNT ? 0 : 1 + (index % (index < 70 ? 7 : PROGRAMME_DAYS));

export function programmeSpan(now: Date, event: ProgrammeEvent) {
  const { index, format, place } = event;
  const thisHour = Math.floor(now.getTime() / HOUR_MS) * HOUR_MS;
  if (isLiveAtStart(event)) return span(thisHour - index * 0.5 * HOUR_MS, LIVE_HOURS);
  if (index < ANY_HOUR_COUNT) return span(thisHour + (2 + index - LIVE_COUNT) * HOUR_MS, format.hours[1]);

  const planned = localSpan(now, place.city.timeZone, daysUntil(index), format.hours);
  return Date.parse(planned.ends_at) > now.getTime()
    ? planned
    : localSpan(now, place.city.timeZone, 1, format.hours);
}
