/*
 * Lists the city scopes and compares city labels with a filter, ignoring case and outer spaces.
 */
import { eitherContains } from '@/core/text/words';

export const DISCOVERY_CITY_SCOPES = ['host_city', 'global_fan_city', 'general_city'] as const;
export type DiscoveryCityScope = (typeof DISCOVERY_CITY_SCOPES)[number];

export function exploreCityScopes(): DiscoveryCityScope[] {
  // Returns a copy, so a caller that changes its array leaves the shared list intact.
  return [...DISCOVERY_CITY_SCOPES];
}

/** Deliberately loose: "Miami Beach" matches "Fort Lauderdale / Miami". An empty filter matches every city. */
export function matchesDiscoveryCityLabel(
  cityLabel: string | null | undefined,
  filterLabel: string | null | undefined,
): boolean {
  const label = cityLabel?.trim().toLowerCase();
  const filter = filterLabel?.trim().toLowerCase();
  if (!filter) return true;
  if (!label) return false;

  // The filter "Fort Lauderdale / Miami" is tried whole, then as "fort lauderdale" and "miami".
  return [filter, ...filter.split('/').map((piece) => piece.trim())].some((piece) =>
    eitherContains(piece, label),
  );
}
