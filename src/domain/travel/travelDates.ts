import type { MaybeText } from '@/core/text/maybeText';
import { addDaysToDayKey, daysBetween, getCalendarDayKey, parseDayKey } from '@/core/time/calendarDays';
import { currentTime } from '@/core/time/clock';
import type { Instant } from '@/core/time/instants';
import { isValidIanaTimeZone } from '@/core/time/zones';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';

import type { TravelDateWindow, TravelModeState } from './travelModeState';

export const TRAVEL_MODE_MAX_RANGE_DAYS = 365;

const DEFAULT_TRIP_NIGHTS = 3;

export function isIsoDate(text: MaybeText): boolean {
  return parseDayKey(text) !== null;
}

/** NaN if either day is missing or invalid, so that every comparison is false. */
function daysFrom(start: MaybeText, end: MaybeText): number {
  return start && end && isIsoDate(start) && isIsoDate(end) ? daysBetween(start, end) : NaN;
}

export function isDateAfter(a: MaybeText, b: MaybeText): boolean {
  return daysFrom(b, a) > 0;
}

export function isDateBefore(a: MaybeText, b: MaybeText): boolean {
  return daysFrom(a, b) > 0;
}

export function isDateRangeOrdered(start: MaybeText, end: MaybeText): boolean {
  return daysFrom(start, end) >= 0;
}

export function isDateWithinInclusiveRange(day: MaybeText, start: MaybeText, end: MaybeText): boolean {
  return isDateRangeOrdered(start, day) && isDateRangeOrdered(day, end);
}

export function isStartDateOnOrAfterToday(
  start: MaybeText,
  today = getCalendarDayKey(currentTime()),
): boolean {
  return isDateRangeOrdered(today, start);
}

export function getTravelModeRangeDayCount(start: MaybeText, end: MaybeText): number {
  return daysFrom(start, end) || 0;
}

export function isTravelModeRangeWithinMaxDays(
  start: MaybeText,
  end: MaybeText,
  maxDays = TRAVEL_MODE_MAX_RANGE_DAYS,
): boolean {
  const days = daysFrom(start, end);
  return days >= 0 && days <= maxDays;
}

export function readTravelDateWindow(
  dates: { startDate?: MaybeText; endDate?: MaybeText } | null | undefined,
): TravelDateWindow | null {
  const { startDate, endDate } = dates ?? {};
  return startDate && endDate && isIsoDate(startDate) && isIsoDate(endDate) ? { startDate, endDate } : null;
}

type TripPlace = Pick<TravelModeState, 'timeZone' | 'cityKey' | 'city'>;

export function resolveTravelModeCalendarDay(trip: TripPlace, now: Instant = currentTime()): string {
  const timeZone = trip.timeZone?.trim();
  if (isValidIanaTimeZone(timeZone)) return getCalendarDayKey(now, timeZone);
  return getCalendarDayKey(
    now,
    trip.cityKey?.trim() ? resolveDiscoveryCityTimezone(trip.cityKey) : undefined,
  );
}

/**
 * Starts today. If the destination has another date than the device, uses the later date, because a trip can't start in
 * the past.
 */
export function defaultTravelModeDateRange(
  now: Instant = currentTime(),
  destination: TripPlace = {},
): TravelDateWindow {
  const deviceDay = getCalendarDayKey(now);
  const destinationDay = resolveTravelModeCalendarDay(destination, now);
  const startDate = destinationDay > deviceDay ? destinationDay : deviceDay;
  return { startDate, endDate: addDaysToDayKey(startDate, DEFAULT_TRIP_NIGHTS) };
}
