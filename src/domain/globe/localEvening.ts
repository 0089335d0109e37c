/*
 * Finds out whether it is evening in a city, which earns a rank boost, and gives the phase of day
 * for the globe as a whole.
 */
import { currentDate } from '@/core/time/clock';
import { getZonedParts, isValidIanaTimeZone } from '@/core/time/zones';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';

export type GlobeDayNightPhase = 'day' | 'dusk' | 'night';

export const GLOBE_EVENING_START_HOUR = 17;
export const GLOBE_EVENING_END_HOUR = 23;

const EVENING_RANK_BOOST = 18;

/**
 * An invalid zone falls back to the hour in UTC, while a missing one is left to getZonedParts.
 */
export function getLocalHourInTimezone(time: Date, timeZone?: string): number {
  return timeZone && !isValidIanaTimeZone(timeZone) ? time.getUTCHours() : getZonedParts(time, timeZone).hour;
}

/**
 * Both ends belong to the evening, so it lasts from 17:00 to 23:59.
 */
export function isLocalEveningHour(hour: number): boolean {
  return hour >= GLOBE_EVENING_START_HOUR && hour <= GLOBE_EVENING_END_HOUR;
}

export function isCityInLocalEvening(cityKey: string, now = currentDate()): boolean {
  return isLocalEveningHour(getLocalHourInTimezone(now, resolveDiscoveryCityTimezone(cityKey)));
}

export function globeEveningRankBoost(cityKey: string, now = currentDate()): number {
  return isCityInLocalEvening(cityKey, now) ? EVENING_RANK_BOOST : 0;
}

/** Uses the hour in UTC, because the globe belongs to no city. */
export function resolveGlobeDayNightPhase(now = currentDate()): GlobeDayNightPhase {
  const hour = now.getUTCHours();
  if (hour < 6 || hour > 20) return 'night';
  // The hours 6 to 16 are day, 17 to 20 dusk, and 21 to 5 night.
  return hour <= 16 ? 'day' : 'dusk';
}
