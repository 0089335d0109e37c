import { addDaysToDayKey, getCalendarDayKey } from '@/core/time/calendarDays';
import { currentTime } from '@/core/time/clock';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';
import { resolveNearestDiscoveryCityKey } from '@/domain/geography/location/nearestCity';

import { normalizeTravelModeDestination } from './destinationNormalization';
import {
  defaultTravelModeDateRange,
  readTravelDateWindow,
  resolveTravelModeCalendarDay,
  TRAVEL_MODE_MAX_RANGE_DAYS,
} from './travelDates';
import { recentToOption, type TravelDestinationOption } from './travelDestinations';
import { buildTravelModeDraftFromForm, getTravelModeDraftFieldErrors } from './travelDraft';
import type { TravelDateWindow, TravelModeState } from './travelModeState';

export type TravelDateField = keyof TravelDateWindow;

export type TravelForm = TravelDateWindow & {
  city: string;
  state: string;
  selectedDestination: TravelDestinationOption | null;
};

export function buildFormForDestination(option: TravelDestinationOption): TravelForm {
  return {
    ...defaultTravelModeDateRange(currentTime(), { cityKey: option.key, city: option.city }),
    city: option.city,
    state: option.state ?? '',
    selectedDestination: option,
  };
}

export function buildFormForTrip(trip: TravelModeState): TravelForm {
  return {
    ...(readTravelDateWindow(trip) ??
      defaultTravelModeDateRange(currentTime(), normalizeTravelModeDestination(trip))),
    city: trip.city ?? '',
    state: trip.state ?? '',
    selectedDestination: recentToOption(trip),
  };
}

export function buildTripFromForm(form: TravelForm, previous: TravelModeState): TravelModeState {
  const trip = normalizeTravelModeDestination(
    buildTravelModeDraftFromForm({ ...form, previous, enabled: true, country: previous.country }),
  );
  const { selectedDestination: destination } = form;
  if (trip.timeZone || destination?.source !== 'geocoded') return trip;

  // The geocoder returns no time zone, so use the zone of the nearest known city for the trip's days.
  const { backendCityKey } = resolveNearestDiscoveryCityKey({
    latitude: destination.lat,
    longitude: destination.lng,
  });
  return { ...trip, timeZone: resolveDiscoveryCityTimezone(backendCityKey) };
}

/**
 * The earlier of the current days on the device and at the destination, because the traveller may mean either by
 * "today".
 */
function resolveEarliestStart(form: TravelForm, previous: TravelModeState): string {
  const deviceDay = getCalendarDayKey(currentTime());
  const destinationDay = resolveTravelModeCalendarDay(buildTripFromForm(form, previous));
  return destinationDay < deviceDay ? destinationDay : deviceDay;
}

export function getTravelFormErrors(form: TravelForm, previous: TravelModeState) {
  const destinationDay = resolveTravelModeCalendarDay(buildTripFromForm(form, previous));
  const errors = getTravelModeDraftFieldErrors({
    ...form,
    enabled: true,
    allowPastStart: previous.isActive,
    referenceDate: resolveEarliestStart(form, previous),
  });
  return { ...errors, endsInPast: form.endDate < destinationDay };
}

export function getTravelDateBounds(
  field: TravelDateField,
  form: TravelForm,
  previous: TravelModeState,
): { minimumDate: string; maximumDate?: string } {
  const today = resolveEarliestStart(form, previous);
  if (field === 'startDate') {
    const runningStart = previous.isActive ? previous.startDate : undefined;
    return { minimumDate: runningStart && runningStart < today ? runningStart : today };
  }
  return {
    minimumDate: form.startDate > today ? form.startDate : today,
    maximumDate: addDaysToDayKey(form.startDate, TRAVEL_MODE_MAX_RANGE_DAYS),
  };
}
