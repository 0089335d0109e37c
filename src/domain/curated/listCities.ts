import { SUPPORTED_CITIES } from '@/domain/geography/supportedCities';

/** The cities under which a list can be filed, with their country to tell namesakes apart. */
export const LIST_CITY_CHOICES = SUPPORTED_CITIES.map(({ cityKey, city, region, country }) => ({
  value: cityKey,
  label: city,
  note: [region, country].filter(Boolean).join(', '),
})).sort((a, b) => a.label.localeCompare(b.label));
