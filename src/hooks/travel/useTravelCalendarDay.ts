import { useSyncExternalStore } from 'react';

import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';
import { resolveTravelModeCalendarDay } from '@/domain/travel/travelDates';
import type { TravelModeState } from '@/domain/travel/travelModeState';

const subscribeToNothing = () => () => undefined;

export function useTravelCalendarDay(trip: TravelModeState | null | undefined): string | undefined {
  const endingTrip = trip?.isActive && trip.city?.trim() && trip.endDate ? trip : undefined;
  return useSyncExternalStore(
    endingTrip ? subscribeToMinuteTicks : subscribeToNothing,
    () => endingTrip && resolveTravelModeCalendarDay(endingTrip),
  );
}
