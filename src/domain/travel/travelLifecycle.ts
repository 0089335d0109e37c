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
  /** Identifies the destination and its dates, so that the reminder appears only once for each trip. */
  key: string;
  city: string;
  endsToday: boolean;
};

export function isTravelModeExpired(trip: TravelModeState, referenceDate?: string | null): boolean {
  return (
    Boolean(trip.endDate) && isDateAfter(referenceDate ?? resolveTravelModeCalendarDay(trip), trip.endDate)
  );
}

export function isTravelModeConfigured(trip: TravelModeState | null | undefined): boolean {
  return Boolean(trip?.isActive && trip.city?.trim());
}

/** Discovery shows the destination as soon as the trip is saved, even before the trip starts. */
export function isTravelModeDiscoveryActive(
  trip: TravelModeState | null | undefined,
  referenceDate?: string | null,
): boolean {
  if (!trip || !isTravelModeConfigured(trip)) return false;
  return !readTravelDateWindow(trip) || !isTravelModeExpired(trip, referenceDate);
}

export function autoDisableExpiredTravelMode(
  trip: TravelModeState,
  referenceDate?: string | null,
): TravelModeState {
  return isTravelModeExpired(trip, referenceDate) ? clearActiveTravelTripFields(trip) : trip;
}

export function sanitizeIncoherentTravelDates(trip: TravelModeState): TravelModeState {
  return isDateBefore(trip.endDate, trip.startDate) ? { ...trip, endDate: undefined } : trip;
}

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
