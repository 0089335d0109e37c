/*
 * Provides the filters of the country bar list, their texts and its text search. Each fan bar
 * country gives one filter, followed by general soccer and "all". The countries share one set of
 * texts with the country's name filled in, while the two special filters have texts of their own.
 */
import { t } from '@i18n/i18n';

import { foldText } from '@/core/text/fold';
import { NYC_NJ_METRO_KEY } from '@/domain/geography/supportedCities';

import { FAN_BAR_COUNTRIES } from './text/placeLabels';

export const DEFAULT_WATCH_PLACE_BAR_CITY_KEY = NYC_NJ_METRO_KEY;
export const DEFAULT_WATCH_PLACE_BAR_CITY_LABEL = 'NYC/NJ';

/**
 * The ids also complete translation keys, so a new country needs its name under
 * "places.fanBarCountry". The null label fields mark "all" as the filter that is tied to no label.
 */
export const COUNTRY_BAR_FILTERS = [
  ...FAN_BAR_COUNTRIES.map((id) => ({ id, labelType: 'country_fan_bar', labelValue: id })),
  { id: 'general_soccer', labelType: 'general_soccer_bar', labelValue: 'general' },
  { id: 'all', labelType: null, labelValue: null },
] as const;
export type CountryBarFilter = (typeof COUNTRY_BAR_FILTERS)[number];
export type CountryBarFilterId = CountryBarFilter['id'];

/**
 * The texts always name this city, whichever places are in the list.
 */
const city = DEFAULT_WATCH_PLACE_BAR_CITY_LABEL;

/**
 * Takes any string, and gives null for an unknown id.
 */
export function getCountryBarFilterById(id: string): CountryBarFilter | null {
  return COUNTRY_BAR_FILTERS.find((filter) => filter.id === id) ?? null;
}

export function formatCountryBarFilterLabel(id: CountryBarFilterId): string {
  if (id === 'all' || id === 'general_soccer') return t(`places.countryBars.label.${id}`);
  return t('places.countryBars.label.country', { country: t(`places.fanBarCountry.${id}`) });
}

export function buildCountryBarListHeader(id: CountryBarFilterId, count: number): string {
  // An empty list gets no header; the empty-list copy takes its place.
  if (count <= 0) return '';
  if (id === 'all' || id === 'general_soccer') return t(`places.countryBars.header.${id}`, { count, city });
  return t('places.countryBars.header.country', { count, city, country: t(`places.fanBarCountry.${id}`) });
}

export function buildCountryBarEmptyCopy(id: CountryBarFilterId): { title: string; body: string } {
  const label =
    id === 'all' ? t('places.countryBars.fanSpots') : formatCountryBarFilterLabel(id).toLowerCase();
  return {
    title: t('places.countryBars.emptyTitle', { label }),
    body: t('places.countryBars.emptyBody', { label, city }),
  };
}

export function matchesCountryBarSearch(
  place: {
    name: string;
    cityName?: string | null;
    addressDisplay?: string | null;
    labelChips: readonly string[];
  },
  query: string,
): boolean {
  // Joining turns null and missing fields into empty text, so they never read as "null".
  const text = [place.name, place.cityName, place.addressDisplay, ...place.labelChips].join(' ');
  // Both sides are folded, so "cafe sao" finds "Café São Paulo". An empty query is part of every
  // text and matches each place.
  return foldText(text).includes(foldText(query));
}
