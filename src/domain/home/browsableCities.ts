import { foldWords } from '@/core/text/fold';
import { getCollator } from '@/core/time/formatters';
import type { SupportedCity } from '@/domain/geography/cityTypes';
import { SUPPORTED_CITIES } from '@/domain/geography/supportedCities';

const MAX_MATCHES = 30;

function isSuggested({ featured, tier, parentCityKey }: SupportedCity): boolean {
  return (featured || tier === 'world_cup_host') && !parentCityKey;
}

/** The main cities; with a query, every city that has a word starting with it. */
export function listBrowsableCities(query: string): SupportedCity[] {
  const wanted = foldWords(query, ' ');
  if (!wanted)
    return SUPPORTED_CITIES.filter(isSuggested).sort((a, b) => getCollator('en').compare(a.label, b.label));

  const matches = SUPPORTED_CITIES.filter(({ label, city }) =>
    ` ${foldWords(`${label} ${city}`, ' ')}`.includes(` ${wanted}`),
  );
  return matches.slice(0, MAX_MATCHES);
}
