import { t } from '@i18n/i18n';

import { trimToEmpty, trimToLowerCase } from '@/core/text/trim';
import { joinLine } from '@/domain/events/labels/displayText';
import { localizeAddress, localizeStoredCityName } from '@/domain/geography/localizedCityNames';

import { parseCityFromFormattedAddress } from './venueCity';

type Where = { venueName?: string; venueAddress?: string; city?: string };

/** A name such as "Austin / San Marcos" is an area of the map, not a city. */
export function isDiscoveryMetroOverlayLabel(label: string | null | undefined): boolean {
  return /\s\/\s/.test(trimToEmpty(label));
}

const cityOrNothing = (label: string | null | undefined) =>
  isDiscoveryMetroOverlayLabel(label) ? '' : trimToEmpty(label);

function withCity(place: string, city: string): string {
  const isSaid = trimToLowerCase(place).includes(city.toLowerCase());
  return isSaid ? localizeAddress(place, null) : joinLine(place, localizeStoredCityName(city, null));
}

export function formatCreateWhereSummary({ venueName, venueAddress, city }: Where): string {
  const address = trimToEmpty(venueAddress);
  const place = trimToEmpty(venueName) || trimToEmpty(address.split(',')[0]) || address;
  if (!place) return t('create.canvas.addLocation');
  return withCity(place, cityOrNothing(city) || cityOrNothing(parseCityFromFormattedAddress(address)));
}

export function formatCreateWhereSelectedMeta({ venueAddress, city }: Where): string {
  const address = trimToEmpty(venueAddress);
  return address ? withCity(address, cityOrNothing(city)) : localizeStoredCityName(cityOrNothing(city), null);
}
