import { foldWords } from '@/core/text/fold';
import { getCollator } from '@/core/time/formatters';
import type { SupportedCity } from '@/domain/geography/cityTypes';
import { SUPPORTED_CITIES } from '@/domain/geography/supportedCities';

const MAX_MATCHES = 30;

function isSuggested({ featured, tier, parentCityKey }: SupportedCity): boolean {
  return (featured || tier === 'world_cup_host') && !parentCityKey;
}

/** The city on show, then the main ones; with a query, every city that has a word starting with it. */
export function listBrowsableCities(query: string, shownCityKey?: string | null): SupportedCity[] {
  const wanted = foldWords(query, ' ');
  if (!wanted) {
    const shown = SUPPORTED_CITIES.filter(({ cityKey }) => cityKey === shownCityKey);
    const others = SUPPORTED_CITIES.filter((city) => isSuggested(city) && !shown.includes(city));
    return [...shown, ...others.sort((a, b) => getCollator('en').compare(a.label, b.label))];
  }

  const matches = SUPPORTED_CITIES.filter(({ label, city }) =>
    ` ${foldWords(`${label} ${city}`, ' ')}`.includes(` ${wanted}`),
  );
  return matches.slice(0, MAX_MATCHES);
}
