/*
 * Sorts sport events into those of the current matchday and those coming up later. Both choices
 * require isMatchdaySportEventWithinMainFeed and share the two-day constant, so with the default
 * window the second list begins just where the first one ends.
 */
import { currentDate } from '@/core/time/clock';
import { DAY_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { eventOverlapsTravelDateWindow } from '@/domain/travel/travelDiscovery';
import type { TravelDateWindow } from '@/domain/travel/travelModeState';

import { isMatchdaySportEventWithinMainFeed } from './matchdayEvents';

export const MATCHDAY_DEFAULT_WINDOW_MS = 2 * DAY_MS;
export const MATCHDAY_RANDOM_WINDOW_MS = 14 * DAY_MS;
export const MATCHDAY_COMING_UP_HORIZON_MS = 7 * DAY_MS;
export const MATCHDAY_COMING_UP_LIMIT = 10;

interface MatchdayWindow {
  /** The days of a trip. If set, they replace the usual window of 2 or 14 days from now. */
  dateWindow?: TravelDateWindow | null;
  /**
   * Used only together with `dateWindow`.
   */
  timeZone?: string | null;
  randomMatchday?: boolean;
}

const startOf = (event: DiscoveryEvent) => parseInstant(event.startTime);

export function isYearRoundMatchdayEvent(
  event: DiscoveryEvent,
  now = currentDate(),
  { dateWindow, timeZone, randomMatchday = false }: MatchdayWindow = {},
): boolean {
  if (!isMatchdaySportEventWithinMainFeed(event, now)) return false;
  if (dateWindow) return eventOverlapsTravelDateWindow(event, dateWindow, timeZone);
  const windowMs = randomMatchday ? MATCHDAY_RANDOM_WINDOW_MS : MATCHDAY_DEFAULT_WINDOW_MS;
  // A missing start counts as Infinity and so falls outside. Only the upper edge is tested here,
  // so an event that has already begun passes.
  return (startOf(event) ?? Infinity) <= now.getTime() + windowMs;
}

export function filterYearRoundMatchdayEvents(
  events: readonly DiscoveryEvent[],
  now = currentDate(),
  window?: MatchdayWindow,
): DiscoveryEvent[] {
  return events.filter((event) => isYearRoundMatchdayEvent(event, now, window));
}

/**
 * Takes starts after 48 hours and up to 168 hours from now, soonest first. A negative limit counts
 * as 0, because slice(0, -1) would return all but the last event.
 */
export function selectMatchdayComingUpEvents(
  events: readonly DiscoveryEvent[],
  now = currentDate(),
  limit = MATCHDAY_COMING_UP_LIMIT,
): DiscoveryEvent[] {
  // NaN fails both comparisons below, so events without a start are gone before the sort, which
  // could not order them.
  return events
    .map((event) => ({ event, start: startOf(event) ?? NaN }))
    .filter(
      ({ event, start }) =>
        start > now.getTime() + MATCHDAY_DEFAULT_WINDOW_MS &&
        start <= now.getTime() + MATCHDAY_COMING_UP_HORIZON_MS &&
        isMatchdaySportEventWithinMainFeed(event, now),
    )
    .sort((a, b) => a.start - b.start)
    .slice(0, Math.max(limit, 0))
    .map(({ event }) => event);
}
