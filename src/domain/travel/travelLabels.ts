import { getCurrentLanguage, t } from '@i18n/i18n';
import { translateKnownCopy } from '@i18n/knownCopy';

import { resolveFormatterLocale } from '@/core/format/dateText';
import { trimToEmpty } from '@/core/text/trim';
import { getDateTimeFormat } from '@/core/time/formatters';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';

import { normalizeTravelModeDestination } from './destinationNormalization';
import { isIsoDate } from './travelDates';
import type { TravelDestinationOption } from './travelDestinations';
import { isTravelModeConfigured, isTravelModeDiscoveryActive } from './travelLifecycle';
import type { TravelModeState } from './travelModeState';

export type TravelModeUiContext = {
  configured: boolean;
  active: boolean;
  locationLabel: string;
  dateRangeLabel?: string;
  homeLabel?: string;
  pulseLabel?: string;
  notificationsLabel?: string;
};

const COUNTRY_LABELS: Record<string, string> = {
  MX: 'México',
  US: 'United States',
  CA: 'Canada',
  BR: 'Brazil',
  AR: 'Argentina',
  ES: 'Spain',
  GB: 'United Kingdom',
  UK: 'United Kingdom',
};

/** A date without a time is parsed as midnight in UTC, so format it in UTC, too. */
function formatDay(day: string, locale: string, year?: 'numeric'): string {
  return getDateTimeFormat(locale, { month: 'short', day: 'numeric', year, timeZone: 'UTC' }).format(
    new Date(day),
  );
}

export function formatTravelFriendlyDate(
  day: string,
  locale = resolveFormatterLocale(getCurrentLanguage()),
): string {
  return isIsoDate(day) ? formatDay(day, locale, 'numeric') : day;
}

export function formatTravelDateRangeLabel(
  start: string,
  end: string,
  locale = resolveFormatterLocale(getCurrentLanguage()),
): string {
  if (!isIsoDate(start) || !isIsoDate(end)) {
    return `${start || t('travelMode.screen.startDate')} → ${end || t('travelMode.screen.endDate')}`;
  }
  const startYear = start.slice(0, 4) === end.slice(0, 4) ? undefined : 'numeric';
  return `${formatDay(start, locale, startYear)}–${formatDay(end, locale, 'numeric')}`;
}

export function getTravelCityLabel({ city = '', cityKey }: TravelModeState): string {
  return localizeStoredCityName(city.trim(), cityKey);
}

export function formatTravelDestinationLabel(
  { label, city, key }: Pick<TravelDestinationOption, 'label' | 'city' | 'key'>,
  translate = t,
): string {
  return label.replace(city, localizeStoredCityName(city, key, translate));
}

/** Leaves out region codes that travellers wouldn't know, such as "BCN" for Baja California. */
export function getTravelModeSafeLocationLabel(trip: TravelModeState): string {
  const destination = normalizeTravelModeDestination(trip);
  const city = getTravelCityLabel(destination);
  if (!city) return t('travelMode.setTravelMode');

  const countryText = trimToEmpty(destination.country);
  const country = COUNTRY_LABELS[countryText.toUpperCase()] ?? countryText;
  const state = trimToEmpty(destination.state);
  const showsState = !/^[a-z]{3,4}$/i.test(state) && state.toLowerCase() !== country.toLowerCase();
  return [city, showsState && state, translateKnownCopy(country, t)].filter(Boolean).join(', ');
}

export function buildTravelModeUiContext(trip: TravelModeState): TravelModeUiContext {
  const destination = normalizeTravelModeDestination(trip);
  const locationLabel = getTravelModeSafeLocationLabel(destination);
  if (!isTravelModeConfigured(destination)) return { configured: false, active: false, locationLabel };

  const { startDate, endDate } = destination;
  const active = isTravelModeDiscoveryActive(destination);
  const city = getTravelCityLabel(destination);
  const range = startDate && endDate ? formatTravelDateRangeLabel(startDate, endDate) : undefined;
  const alertsKey = range ? 'travelMode.notifications.alertsWithDates' : 'travelMode.notifications.alerts';

  return {
    configured: true,
    active,
    locationLabel,
    dateRangeLabel: range,
    homeLabel: t('travelMode.home.planningFor', { city }),
    pulseLabel: active ? t('travelMode.home.scenesIn', { city }) : undefined,
    notificationsLabel: t(alertsKey, { city: locationLabel, range }),
  };
}
