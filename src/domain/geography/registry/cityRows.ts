/*
 * Expands compact tuples into full `SupportedCity` records, with the flags and the market derived
 * from the tier. `defineCities` does this for any list. `defineMetroChildren` first completes its
 * shorter rows with the metro's country and time zone, then passes them to `defineCities`.
 */
import { buildBboxAroundPoint } from '../boundingBox';
import type { CityTier, DiscoveryMarket, SupportedCity } from '../cityTypes';

/** The radius sets the size of the city's bounding box. An empty region isn't shown. */
export type CityRow = readonly [
  cityKey: string,
  name: string,
  country: string,
  region: string,
  lat: number,
  lng: number,
  radiusKm: number,
  timeZone: string,
  overrides?: Partial<SupportedCity>,
];

export type MetroChildRow = readonly [
  cityKey: string,
  name: string,
  region: string,
  lat: number,
  lng: number,
  radiusKm: number,
];

export const READY_MARKET: DiscoveryMarket = { status: 'ready', upcomingPublicEvents: 0, auditedAt: '' };
const LIMITED_MARKET: DiscoveryMarket = { ...READY_MARKET, status: 'limited' };

/**
 * An audit has found no events in this market. So discovery doesn't use the city as a home city or suggest it on
 * arrival.
 */
const CLOSED_MARKET: DiscoveryMarket = {
  status: 'coming_soon',
  upcomingPublicEvents: 0,
  auditedAt: '2026-05-01T00:00:00.000Z',
};

const TIER_MARKETS: Record<CityTier, DiscoveryMarket> = {
  world_cup_host: READY_MARKET,
  global_fan_city: LIMITED_MARKET,
  travel_city: LIMITED_MARKET,
  phase_1: LIMITED_MARKET,
  future_city: CLOSED_MARKET,
};

export function defineCities(
  tier: CityTier,
  rows: readonly CityRow[],
  shared: Partial<SupportedCity> = {},
): SupportedCity[] {
  const isOpen = tier !== 'future_city';
  // The spreads at the end set the precedence: the tier's defaults, then `shared`, then the row's
  // own overrides. So the Costa Rica row with `{ city: 'San José' }` keeps its name as the label
  // but gets a shorter city.
  return rows.map(([cityKey, name, country, region, lat, lng, radiusKm, timeZone, overrides]) => ({
    cityKey,
    label: name,
    city: name,
    country,
    region: region || undefined,
    lat,
    lng,
    bbox: buildBboxAroundPoint(lat, lng, radiusKm),
    timeZone,
    tier,
    featured: false,
    enabledInTravelMode: isOpen,
    enabledInOnboarding: isOpen,
    enabledInTicketmasterSync: isOpen,
    market: TIER_MARKETS[tier],
    ...shared,
    ...overrides,
  }));
}

export function defineMetroChildren(metro: SupportedCity, rows: readonly MetroChildRow[]): SupportedCity[] {
  // `place` carries region, latitude, longitude and radius, so those four must stay in the same
  // order in both row types. The metro's market replaces the limited one of `phase_1`, while
  // travel mode stays enabled.
  return defineCities(
    'phase_1',
    rows.map(([key, name, ...place]) => [key, name, metro.country, ...place, metro.timeZone]),
    {
      parentCityKey: metro.cityKey,
      surface: 'metro_child',
      market: metro.market,
      enabledInOnboarding: false,
      enabledInTicketmasterSync: false,
    },
  );
}
