import { foldWords } from '@/core/text/fold';
import type { SupportedCity } from '@/domain/geography/cityTypes';
import { SUPPORTED_CITIES } from '@/domain/geography/supportedCities';

const MAX_MATCHES = 30;

/** The featured cities; with a query, every city that has a word starting with it. */
export function listBrowsableCities(query: string): SupportedCity[] {
  const wanted = foldWords(query, ' ');
  if (!wanted) return SUPPORTED_CITIES.filter((city) => city.featured && !city.parentCityKey);

  const matches = SUPPORTED_CITIES.filter(({ label, city }) =>
    ` ${foldWords(`${label} ${city}`, ' ')}`.includes(` ${wanted}`),
  );
  return matches.slice(0, MAX_MATCHES);
}
