import { t } from '@i18n/i18n';

import { trimToEmpty, trimToUndefined } from '@/core/text/trim';
import { isFiniteNumber } from '@/core/values/read';

import {
  isDateBefore,
  isIsoDate,
  isStartDateOnOrAfterToday,
  isTravelModeRangeWithinMaxDays,
  TRAVEL_MODE_MAX_RANGE_DAYS,
} from './travelDates';
import type { TravelDestinationOption } from './travelDestinations';
import type { TravelModeState } from './travelModeState';

export type TravelModeDraftInput = {
  enabled: boolean;
  city: string;
  startDate: string;
  endDate: string;
  /** Allows a past start, so that a current trip can be saved again. */
  allowPastStart?: boolean;
  referenceDate?: string;
};

export type TravelModeDraftFieldErrors = { city?: string; startDate?: string; endDate?: string };

type TravelModeForm = {
  previous: TravelModeState;
  enabled: boolean;
  city: string;
  state: string;
  country?: string;
  startDate: string;
  endDate: string;
  selectedDestination?: Pick<TravelDestinationOption, 'key' | 'source' | 'lat' | 'lng' | 'country'> | null;
};

function findStartError({
  startDate,
  allowPastStart,
  referenceDate,
}: TravelModeDraftInput): string | undefined {
  if (!isIsoDate(startDate)) return t('outcomes.travelStartInvalid');
  if (allowPastStart || isStartDateOnOrAfterToday(startDate, referenceDate)) return undefined;
  return t('outcomes.travelStartPast');
}

function findEndError({ startDate, endDate }: TravelModeDraftInput): string | undefined {
  if (!isIsoDate(endDate)) return t('outcomes.travelEndInvalid');
  if (isDateBefore(endDate, startDate)) return t('outcomes.travelEndBeforeStart');
  if (!isIsoDate(startDate) || isTravelModeRangeWithinMaxDays(startDate, endDate)) return undefined;
  return t('outcomes.travelTooLong', { days: TRAVEL_MODE_MAX_RANGE_DAYS });
}

export function getTravelModeDraftFieldErrors(draft: TravelModeDraftInput): TravelModeDraftFieldErrors {
  if (!draft.enabled) return {};

  const startDate = findStartError(draft);
  const endDate = findEndError(draft);
  return {
    ...(!draft.city.trim() && { city: t('outcomes.travelCityRequired') }),
    ...(startDate && { startDate }),
    ...(endDate && { endDate }),
  };
}

export function validateTravelModeDraft(
  draft: TravelModeDraftInput,
): { ok: true } | { ok: false; message: string } {
  const errors = getTravelModeDraftFieldErrors(draft);
  const message = errors.city ?? errors.startDate ?? errors.endDate;
  return message ? { ok: false, message } : { ok: true };
}

function hasDestinationChanged({
  previous,
  city,
  state,
  selectedDestination: selected,
}: TravelModeForm): boolean {
  if (city.trim() !== trimToEmpty(previous.city) || state.trim() !== trimToEmpty(previous.state)) return true;
  if (!selected) return false;

  const hadPoint = isFiniteNumber(previous.lat) && isFiniteNumber(previous.lng);
  const country = trimToEmpty(selected.country).toUpperCase();
  return (
    (hadPoint && (selected.lat !== previous.lat || selected.lng !== previous.lng)) ||
    (Boolean(previous.cityKey) && selected.key !== previous.cityKey) ||
    (country !== '' && country !== trimToEmpty(previous.country).toUpperCase())
  );
}

export function buildTravelModeDraftFromForm(form: TravelModeForm): TravelModeState {
  const { previous, selectedDestination: selected } = form;
  const changed = hasDestinationChanged(form);
  const keptCountry = changed ? undefined : (trimToUndefined(form.country) ?? previous.country);

  return {
    ...previous,
    clientMutationId: undefined,
    isActive: form.enabled,
    city: trimToUndefined(form.city),
    state: trimToUndefined(form.state),
    country: trimToUndefined(selected?.country) ?? keptCountry,
    timeZone: changed ? undefined : previous.timeZone,
    startDate: form.startDate || undefined,
    endDate: form.endDate || undefined,
    cityKey: selected?.key,
    destinationSource: selected?.source,
    lat: selected?.lat,
    lng: selected?.lng,
  };
}
