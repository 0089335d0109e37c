import { eitherContains } from '@/core/text/words';

export const DISCOVERY_CITY_SCOPES = ['host_city', 'global_fan_city', 'general_city'] as const;
export type DiscoveryCityScope = (typeof DISCOVERY_CITY_SCOPES)[number];

export const WATCH_PLACE_CATEGORIES = [
  'sports_bar',
  'soccer_bar',
  'bar_pub',
  'restaurant',
  'fan_zone',
  'nightlife',
] as const;

export const DEFAULT_AROUND_ME_RADIUS_M = 25_000;

/** Counts of watch spots that a launch aims for. */
export const LAUNCH_SPOT_TARGETS = {
  absoluteMinimum: 200,
  hostCityMinimum: 320,
  strongMapTarget: 1250,
  perHostCityMinimum: 20,
} as const;

export function exploreCityScopes(): DiscoveryCityScope[] {
  return [...DISCOVERY_CITY_SCOPES];
}

export function surfaceRestrictsToHostCities(surface: string | null | undefined): boolean {
  return surface === 'world_cup_mode';
}

/** Loose on purpose: "Miami Beach" matches "Fort Lauderdale / Miami". A blank filter matches every city. */
export function matchesDiscoveryCityLabel(
  cityLabel: string | null | undefined,
  filterLabel: string | null | undefined,
): boolean {
  const label = cityLabel?.trim().toLowerCase();
  const filter = filterLabel?.trim().toLowerCase();
  if (!filter) return true;
  if (!label) return false;

  return [filter, ...filter.split('/').map((piece) => piece.trim())].some((piece) =>
    eitherContains(piece, label),
  );
}
