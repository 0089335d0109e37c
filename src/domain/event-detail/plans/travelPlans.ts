import { trimToNull } from '@/core/text/trim';
import {
  resolveBackendCityKey,
  resolveBackendCityKeyFromName,
  resolveDiscoveryQueryCityKeys,
} from '@/domain/geography/backendCityKeys';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { getSupportedCity } from '@/domain/geography/supportedCities';
import { isIsoDate } from '@/domain/travel/travelDates';
import { eventOverlapsTravelDateWindow } from '@/domain/travel/travelDiscovery';
import type { TravelDateWindow, TravelModeState } from '@/domain/travel/travelModeState';

import type { MyPlanItem, PlanEventSummary } from './myPlans';

export type TravelPlansContext = TravelDateWindow & {
  city: string;
  backendCityKey: string;
  timeZone: string;
};

export function resolvePlanCityKey({ sourceCityKey, sourceCity }: PlanEventSummary) {
  const key = trimToNull(sourceCityKey);
  return key ? resolveBackendCityKey(key) : resolveBackendCityKeyFromName(sourceCity);
}

/** Also null for a trip to a district or an unlisted town. Its plans can't be separated from those of its metro. */
export function resolveTravelPlansContext(
  trip: TravelModeState | null | undefined,
): TravelPlansContext | null {
  const city = trimToNull(trip?.city);
  if (!trip?.isActive || !city) return null;
  const { startDate, endDate, cityKey } = trip;
  if (!startDate || !endDate || !isIsoDate(startDate) || !isIsoDate(endDate) || startDate > endDate)
    return null;

  const { backendCityKey } = resolveDiscoveryQueryCityKeys({ cityKey, cityName: city });
  if (!backendCityKey) return null;
  const listed = getSupportedCity(cityKey ?? backendCityKey);
  if (listed ? listed.parentCityKey : trip.destinationSource === 'geocoded') return null;
  return {
    city: localizeStoredCityName(city, cityKey),
    backendCityKey,
    startDate,
    endDate,
    timeZone: resolveDiscoveryCityTimezone(backendCityKey),
  };
}

export function filterMyPlansForTravel(items: readonly MyPlanItem[], trip: TravelPlansContext): MyPlanItem[] {
  return items.filter(
    ({ event }) =>
      resolvePlanCityKey(event) === trip.backendCityKey &&
      eventOverlapsTravelDateWindow({ startsAt: event.date, endsAt: event.endsAt }, trip, trip.timeZone),
  );
}
