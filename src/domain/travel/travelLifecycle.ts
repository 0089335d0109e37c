import { currentTime } from '@/core/time/clock';
import type { Instant } from '@/core/time/instants';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';

import {
  getTravelModeRangeDayCount,
  isDateAfter,
  isDateBefore,
  isDateWithinInclusiveRange,
  readTravelDateWindow,
  resolveTravelModeCalendarDay,
} from './travelDates';
import { clearActiveTravelTripFields, type TravelModeState } from './travelModeState';

export type TravelExtensionReminder = {
  /** Names one destination and its dates, so that each trip is asked about once. */
  key: string;
  city: string;
  endsToday: boolean;
};

/** A trip lasts through its whole last day in the destination's calendar. Without an end it never expires. */
export function isTravelModeExpired(trip: TravelModeState, referenceDate?: string | null): boolean {
  return (
    Boolean(trip.endDate) && isDateAfter(referenceDate ?? resolveTravelModeCalendarDay(trip), trip.endDate)
  );
}

export function isTravelModeConfigured(trip: TravelModeState | null | undefined): boolean {
  return Boolean(trip?.isActive && trip.city?.trim());
}

/** A trip drives discovery from the day it is planned, not only once it has begun. */
export function isTravelModeDiscoveryActive(
  trip: TravelModeState | null | undefined,
  referenceDate?: string | null,
): boolean {
  if (!trip || !isTravelModeConfigured(trip)) return false;
  return !readTravelDateWindow(trip) || !isTravelModeExpired(trip, referenceDate);
}

/** Answers the same record unless it turns the trip off. */
export function autoDisableExpiredTravelMode(
  trip: TravelModeState,
  referenceDate?: string | null,
): TravelModeState {
  return isTravelModeExpired(trip, referenceDate) ? clearActiveTravelTripFields(trip) : trip;
}

/** Answers the same record unless it drops an end that lies before the start. */
export function sanitizeIncoherentTravelDates(trip: TravelModeState): TravelModeState {
  return isDateBefore(trip.endDate, trip.startDate) ? { ...trip, endDate: undefined } : trip;
}

/** Exists on a running trip's last day and the day before. */
export function resolveTravelExtensionReminder(
  trip: TravelModeState | null | undefined,
  now: Instant = currentTime(),
): TravelExtensionReminder | null {
  const city = trip?.city?.trim();
  if (!trip?.isActive || !city) return null;

  const today = resolveTravelModeCalendarDay(trip, now);
  const daysLeft = getTravelModeRangeDayCount(today, trip.endDate);
  if (!isDateWithinInclusiveRange(today, trip.startDate, trip.endDate) || daysLeft > 1) return null;

  return {
    key: JSON.stringify([trip.cityKey?.trim() || city, trip.startDate, trip.endDate]),
    city: localizeStoredCityName(city, trip.cityKey),
    endsToday: daysLeft === 0,
  };
}
