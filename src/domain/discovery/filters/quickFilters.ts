import type { MaybeText } from '@/core/text/maybeText';
import { currentDate } from '@/core/time/clock';
import { parseInstant } from '@/core/time/instants';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { getDiscoveryFeedEffectiveEndMs, type TimedRecord } from '@/domain/events/time/eventTimeStatus';
import { getTodayBoundsInTimezone } from '@/domain/events/time/eventTimeZone';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';

export type HomeQuickFilter = 'now' | 'today';
export type EventsTimeFilter = HomeQuickFilter | 'all';

type CityEvent = TimedRecord & { cityKey?: string | null };
type TimedFollowingItem = TimedRecord & { eventCityKey?: string | null };

/** Null if the times are invalid, so that a broken listing never counts as current. */
function readSpan(record: TimedRecord): { start: number; end: number } | null {
  const start = parseInstant(record.startTime);
  const end = getDiscoveryFeedEffectiveEndMs(record, start);
  const hasBrokenEnd = Boolean(record.endTime?.trim()) && parseInstant(record.endTime) === null;
  return start === null || end === null || end < start || hasBrokenEnd ? null : { start, end };
}

export function isEventHappeningNow(event: TimedRecord, now = currentDate()): boolean {
  const span = readSpan(event);
  return span !== null && span.start <= now.getTime() && now.getTime() <= span.end;
}

export function eventOverlapsCityToday(event: TimedRecord, now: Date, timeZone: string): boolean {
  const span = readSpan(event);
  const { startIso, endIso } = getTodayBoundsInTimezone(now, timeZone);
  return span !== null && span.start < Date.parse(endIso) && span.end >= Date.parse(startIso);
}

export function isEventHappeningToday(event: CityEvent, now = currentDate(), timeZone?: MaybeText): boolean {
  return eventOverlapsCityToday(event, now, timeZone || resolveDiscoveryCityTimezone(event.cityKey));
}

export function matchesHomeQuickFilter(
  event: CityEvent,
  filter: MaybeText,
  now = currentDate(),
  timeZone?: MaybeText,
): boolean {
  if (filter === 'now') return isEventHappeningNow(event, now);
  return filter !== 'today' || isEventHappeningToday(event, now, timeZone);
}

export function isFollowingItemHappeningToday(
  item: TimedFollowingItem,
  now = currentDate(),
  timeZone?: MaybeText,
): boolean {
  return eventOverlapsCityToday(item, now, timeZone || resolveDiscoveryCityTimezone(item.eventCityKey));
}

export function matchesFollowingQuickFilter(
  item: TimedFollowingItem,
  filter: MaybeText,
  now = currentDate(),
  timeZone?: MaybeText,
): boolean {
  if (filter === 'now') return isEventHappeningNow(item, now);
  return filter !== 'today' || isFollowingItemHappeningToday(item, now, timeZone);
}

export function countEventsForQuickFilter(
  events: readonly DiscoveryEvent[],
  filter: MaybeText,
  now = currentDate(),
  timeZone?: MaybeText,
): number {
  return events.filter((event) => matchesHomeQuickFilter(event, filter, now, timeZone)).length;
}

export function toEventsTimeFilter(filter: MaybeText): EventsTimeFilter {
  return filter === 'now' || filter === 'today' ? filter : 'all';
}
