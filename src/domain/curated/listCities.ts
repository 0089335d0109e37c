import type { Translate } from '@i18n/translationKey';

import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { SUPPORTED_CITIES } from '@/domain/geography/supportedCities';

/** Includes the country to distinguish cities with the same name. */
export const listCityChoices = (t: Translate) =>
  SUPPORTED_CITIES.map(({ cityKey, city, region, country }) => ({
    value: cityKey,
    label: localizeStoredCityName(city, cityKey, t),
    note: [region, country].filter(Boolean).join(', '),
  })).sort((a, b) => a.label.localeCompare(b.label));
