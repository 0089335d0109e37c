/*
 * Places an event relative to the current time and builds the main and past feeds from that. The
 * start and an effective end are worked out first, then compared with a single `now`, and both
 * feeds filter by the same past test. Every event therefore falls into exactly one of the two
 * feeds for a given `now`. An unreadable start counts as past.
 */
import { trimToLowerCase } from '@/core/text/trim';
import { currentDate } from '@/core/time/clock';
import { DAY_MS, HOUR_MS, MINUTE_MS } from '@/core/time/durations';
import { parseInstant, toIso } from '@/core/time/instants';

export type EventTimeStatus = 'live' | 'starting_soon' | 'upcoming' | 'past';

export interface TimedRecord {
  startTime?: string | null;
  endTime?: string | null;
  isFestivalHub?: boolean | null;
  discoveryEntityKind?: string | null;
}

/** The assumed length of an event that has no end time. */
export const HAPPENING_NOW_MAX_DURATION_MS = 4 * HOUR_MS;
export const STARTING_SOON_MAX_MINUTES = 180;
export const STARTING_SOON_MAX_MS = STARTING_SOON_MAX_MINUTES * MINUTE_MS;
/** The longest time that an ordinary event stays in the feeds after its start, even if its end time is later. */
export const DISCOVERY_SESSION_MAX_MS = DAY_MS;
const MAIN_FEED_START_FLOOR_MS = 180 * DAY_MS;

export function isDiscoveryFestivalHub(record: TimedRecord): boolean {
  return record.isFestivalHub === true || trimToLowerCase(record.discoveryEntityKind) === 'festival';
}

/**
 * A caller that has already parsed the start can pass it. Null is kept as a failed parse, since
 * the default applies only to undefined. Without a readable end, a start at 20:00 gives an end at
 * midnight.
 */
export function getEventEffectiveEndMs(
  record: TimedRecord,
  startMs = parseInstant(record.startTime),
): number | null {
  if (startMs === null) return null;
  return parseInstant(record.endTime) ?? startMs + HAPPENING_NOW_MAX_DURATION_MS;
}

export function getDiscoveryFeedEffectiveEndMs(
  record: TimedRecord,
  startMs = parseInstant(record.startTime),
): number | null {
  const endMs = getEventEffectiveEndMs(record, startMs);
  if (startMs === null || endMs === null) return null;
  // An ordinary event from 10 June 10:00 to 13 June 23:00 leaves the feeds on 11 June at 10:00,
  // while a festival stays until its own end.
  return isDiscoveryFestivalHub(record) ? endMs : Math.min(endMs, startMs + DISCOVERY_SESSION_MAX_MS);
}

export function getEventTimeStatus(record: TimedRecord, now = currentDate()): EventTimeStatus {
  const nowMs = now.getTime();
  const startMs = parseInstant(record.startTime);
  const endMs = getDiscoveryFeedEffectiveEndMs(record, startMs);
  // The comparison is strict, so an event is still live at the very instant of its end. This line
  // must come first, because an ended event has also started and would otherwise pass as live.
  if (startMs === null || endMs === null || endMs < nowMs) return 'past';
  if (startMs <= nowMs) return 'live';
  // Exactly 180 minutes ahead still counts as starting soon.
  return startMs <= nowMs + STARTING_SOON_MAX_MS ? 'starting_soon' : 'upcoming';
}

export function isPastEvent(record: TimedRecord, now = currentDate()): boolean {
  return getEventTimeStatus(record, now) === 'past';
}

export function isMainFeedEvent(record: TimedRecord, now = currentDate()): boolean {
  return !isPastEvent(record, now);
}

/**
 * Parses each start once, not in every comparison, and sorts a new array, so the caller's list
 * keeps its order. An unreadable start becomes 0, the year 1970, which puts it last in the past
 * feed. The main feed has no such events.
 */
function sortByStart<T extends TimedRecord>(events: readonly T[], direction: 1 | -1): T[] {
  return events
    .map((event) => ({ event, startMs: parseInstant(event.startTime) ?? 0 }))
    .sort((a, b) => direction * (a.startMs - b.startMs))
    .map(({ event }) => event);
}

export function filterMainFeedEvents<T extends TimedRecord>(events: readonly T[], now = currentDate()): T[] {
  // Ascending order puts live events first, because they have already started.
  const current = events.filter((event) => isMainFeedEvent(event, now));
  return sortByStart(current, 1);
}

export function filterPastFeedEvents<T extends TimedRecord>(events: readonly T[], now = currentDate()): T[] {
  const past = events.filter((event) => isPastEvent(event, now));
  return sortByStart(past, -1);
}

export function filterDiscoveryEventsByTimeMode<T extends TimedRecord>(
  events: readonly T[],
  timeMode: string | null | undefined,
  now = currentDate(),
): T[] {
  // Any mode other than `past`, including null, gives the main feed.
  return timeMode === 'past' ? filterPastFeedEvents(events, now) : filterMainFeedEvents(events, now);
}

/**
 * For a `now` on 11 June 2026 the result is the same UTC time on 13 December 2025.
 */
export function getMainFeedStartsAtFloor(now = currentDate()): string {
  return toIso(now.getTime() - MAIN_FEED_START_FLOOR_MS);
}
