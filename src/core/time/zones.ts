import { createMemo } from '../values/memory';
import { DAY_MS, SECOND_MS } from './durations';
import { type DateTimeFormat, getDateTimeFormat, readDeviceTimeZone } from './formatters';
import type { Instant } from './instants';

/** A date and time without a time zone. Months count from 1. */
export type WallTime = {
  year: number;
  month: number;
  day: number;
  hour?: number;
  minute?: number;
  second?: number;
};

/** `weekday` is 0 for Sunday. */
export type ZonedParts = Readonly<Required<WallTime> & { weekday: number }>;

const WALL_CLOCK: Intl.DateTimeFormatOptions = {
  hourCycle: 'h23',
  year: 'numeric',
  month: 'numeric',
  day: 'numeric',
  hour: 'numeric',
  minute: 'numeric',
  second: 'numeric',
};

const wallClocks = new Map<string, DateTimeFormat | null>();

function findWallClock(timeZone: string): DateTimeFormat | null {
  let clock = wallClocks.get(timeZone);
  if (clock === undefined) {
    try {
      clock = getDateTimeFormat('en-US', { ...WALL_CLOCK, timeZone });
    } catch {
      clock = null;
    }
    wallClocks.set(timeZone, clock);
  }
  return clock;
}

export function isValidIanaTimeZone(timeZone: string | null | undefined): boolean {
  return timeZone ? findWallClock(timeZone) !== null : false;
}

export function getDefaultDeviceTimeZone(): string {
  return readDeviceTimeZone() || 'UTC';
}

function readAsUtc({ year, month, day, hour = 0, minute = 0, second = 0 }: WallTime): number {
  return Date.UTC(year, month - 1, day, hour, minute, second);
}

function readWallClock(instant: Instant, timeZone?: string | null): ZonedParts {
  const clock = (timeZone && findWallClock(timeZone)) || getDateTimeFormat('en-US', WALL_CLOCK);
  // `format` is several times faster than `formatToParts`, and en-US fixes the order of the fields.
  const fields = clock.format(instant).match(/\d+/g) ?? [];
  const [month = 1, day = 1, year = 1970, hour = 0, minute = 0, second = 0] = fields.map(Number);
  const weekday = new Date(readAsUtc({ year, month, day })).getUTCDay();
  return { year, month, day, hour: hour % 24, minute, second, weekday };
}

// Memoized, because Intl is slow.
const remember = createMemo<ZonedParts>(1000);

/** If the zone is missing or unknown, the device's is used. */
export function getZonedParts(instant: Instant, timeZone?: string | null): ZonedParts {
  const key = `${Number(instant)}|${timeZone || readDeviceTimeZone()}`;
  return remember(key, () => readWallClock(instant, timeZone));
}

/** How far the zone is ahead of UTC at an instant. */
export function getZoneOffsetMs(instant: Instant, timeZone?: string | null): number {
  const wholeSeconds = Math.floor(Number(instant) / SECOND_MS) * SECOND_MS;
  return readAsUtc(getZonedParts(instant, timeZone)) - wholeSeconds;
}

/**
 * The instant at which the zone's clocks show a time, in epoch milliseconds:
 * - For a time that occurs twice, this is the first instant.
 * - A time that the clocks skip is moved forward by the gap.
 * Fields may overflow (day 32, hour 28).
 */
export function zonedTimeToInstant(time: WallTime, timeZone?: string | null): number {
  const wall = readAsUtc(time);
  const shows = (instant: number) => instant + getZoneOffsetMs(instant, timeZone) === wall;
  const byEarlierOffset = wall - getZoneOffsetMs(wall - DAY_MS, timeZone);
  if (shows(byEarlierOffset)) return byEarlierOffset;
  const byLaterOffset = wall - getZoneOffsetMs(wall + DAY_MS, timeZone);
  return shows(byLaterOffset) ? byLaterOffset : byEarlierOffset;
}

/** The instant in the zone's time, with its offset from UTC: "2026-06-11T19:05:00-04:00". */
export function toZonedIso(instant: Instant, timeZone?: string | null): string {
  const offset = getZoneOffsetMs(instant, timeZone);
  const wallClock = new Date(Number(instant) + offset).toISOString().slice(0, 19);
  const distance = new Date(Math.abs(offset)).toISOString().slice(11, 16);
  return `${wallClock}${offset < 0 ? '-' : '+'}${distance}`;
}
