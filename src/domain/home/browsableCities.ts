/*
 * Lists the cities that can be picked, each with its name in the current language. A blank query
 * gives the shown city and then the suggested ones by name, while other queries give at most 30
 * matches in the order of `SUPPORTED_CITIES`.
 */
import { foldWords } from '@/core/text/fold';
import { getCollator } from '@/core/time/formatters';
import type { SupportedCity } from '@/domain/geography/cityTypes';
import { localizeStoredCityName } from '@/domain/geography/localizedCityNames';
import { SUPPORTED_CITIES } from '@/domain/geography/supportedCities';

const MAX_MATCHES = 30;

function isSuggested({ featured, tier, parentCityKey }: SupportedCity): boolean {
  return (featured || tier === 'world_cup_host') && !parentCityKey;
}

/** The name is in the current language. */
type BrowsableCity = SupportedCity & { name: string };

export function listBrowsableCities(query: string, shownCityKey?: string | null): BrowsableCity[] {
  const wanted = foldWords(query, ' ');
  const cities = SUPPORTED_CITIES.map((city) => ({
    ...city,
    name: localizeStoredCityName(city.label, city.cityKey),
  }));
  if (!wanted) {
    const shown = cities.filter(({ cityKey }) => cityKey === shownCityKey);
    // `includes` compares object identity, which works because both lists are filtered from the
    // same `cities` array.
    const others = cities.filter((city) => isSuggested(city) && !shown.includes(city));
    return [...shown, ...others.sort((a, b) => getCollator('en').compare(a.name, b.name))];
  }

  // The added leading space ties the query to the start of a word: "york" finds "new york", but
  // "ork" does not.
  const matches = cities.filter(({ name, label, city }) =>
    ` ${foldWords(`${name} ${label} ${city}`, ' ')}`.includes(` ${wanted}`),
  );
  return matches.slice(0, MAX_MATCHES);
}
