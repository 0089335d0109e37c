import { foldText } from '@/core/text/fold';
import type { MaybeText } from '@/core/text/maybeText';
import { trimToEmpty } from '@/core/text/trim';
import { unique } from '@/core/values/lists';

import { getCityInventoryStatusFromSnapshot } from './cityInventory';
import type {
  DiscoveryCity,
  DiscoveryCitySource,
  DiscoveryMarket,
  DiscoveryMarketStatus,
  SupportedCity,
} from './cityTypes';
import {
  getSupportedCity,
  NYC_NJ_METRO_KEY,
  resolveDiscoveryOnboardingSlug,
  SUPPORTED_CITIES,
} from './supportedCities';

const UNAUDITED_MARKET: DiscoveryMarket = { status: 'coming_soon', upcomingPublicEvents: 0, auditedAt: '' };

export function resolveInventoryDrivenMarketStatus(
  status: DiscoveryMarketStatus,
  verifiedPublicSpotCount: number,
  upcomingPublicEvents = 0,
): DiscoveryMarketStatus {
  const hasInventory = verifiedPublicSpotCount > 0 || upcomingPublicEvents > 0;
  return status === 'coming_soon' && hasInventory ? 'limited' : status;
}

function resolveSource(city: SupportedCity): DiscoveryCitySource {
  if (city.tier === 'world_cup_host') return 'matchday_city';
  if (city.featured) return 'featured';
  return city.tier === 'global_fan_city' || city.tier === 'travel_city' ? 'global' : 'community';
}

function listAliases(city: SupportedCity): string[] {
  const names = [city.city, city.label, city.cityKey, city.onboardingCityKey ?? ''];
  if (city.cityKey === NYC_NJ_METRO_KEY) names.push('nyc', 'nyc-metro');
  return unique(names.map((name) => name.trim().toLowerCase()).filter(Boolean));
}

export function toSupportedDiscoveryCity(city: SupportedCity): DiscoveryCity {
  const { bbox, market = UNAUDITED_MARKET } = city;
  return {
    cityKey: resolveDiscoveryOnboardingSlug(city),
    backendCityKey: city.cityKey,
    displayName: city.label,
    countryCode: city.country,
    regionCode: city.region,
    center: { lat: city.lat, lng: city.lng },
    bbox: bbox && { minLat: bbox.south, maxLat: bbox.north, minLng: bbox.west, maxLng: bbox.east },
    aliases: listAliases(city),
    source: resolveSource(city),
    inventoryStatus:
      getCityInventoryStatusFromSnapshot(city.cityKey) ?? (city.tier === 'future_city' ? 'empty' : 'partial'),
    market: {
      ...market,
      status: resolveInventoryDrivenMarketStatus(
        market.status,
        market.verifiedPublicSpotCount ?? 0,
        market.upcomingPublicEvents,
      ),
    },
  };
}

export const SUPPORTED_DISCOVERY_CITIES: readonly DiscoveryCity[] =
  SUPPORTED_CITIES.map(toSupportedDiscoveryCity);

const cityBySlug = new Map(SUPPORTED_DISCOVERY_CITIES.map((city) => [city.cityKey, city]));
const cityByBackendKey = new Map(SUPPORTED_DISCOVERY_CITIES.map((city) => [city.backendCityKey, city]));
const cityByAlias = new Map<string, DiscoveryCity>();

for (const city of SUPPORTED_DISCOVERY_CITIES) {
  // Some callers pass a name without accents. So "montreal" must also find "Montréal".
  for (const alias of city.aliases.flatMap((name) => [name, foldText(name)])) {
    if (!cityByAlias.has(alias)) cityByAlias.set(alias, city);
  }
}

export function getSupportedDiscoveryCity(key: MaybeText): DiscoveryCity | undefined {
  const trimmed = trimToEmpty(key);
  return cityBySlug.get(trimmed) ?? cityByBackendKey.get(trimmed) ?? cityByAlias.get(trimmed.toLowerCase());
}

export function isDiscoveryMarketSelectable(key: MaybeText): boolean {
  return getSupportedDiscoveryCity(key) !== undefined;
}

export function isDiscoveryCityMapReady(key: MaybeText): boolean {
  const center = getSupportedDiscoveryCity(key)?.center;
  return Number.isFinite(center?.lat) && Number.isFinite(center?.lng);
}

export function isDiscoveryMarketInventoryBacked(key: MaybeText): boolean {
  const status = getSupportedDiscoveryCity(key)?.market.status;
  return status === 'ready' || status === 'limited';
}

/** Undefined for a marker without a key, because it belongs to no market. */
export function isGlobeLaunchEligibleMarket(key: MaybeText): boolean | undefined {
  return key?.trim() ? isDiscoveryMarketInventoryBacked(key) : undefined;
}

/** True if an audit found the market empty. False if the market was never audited. */
export function isDiscoveryMarketAuthoritativelyComingSoon(key: MaybeText): boolean {
  const market = getSupportedDiscoveryCity(key)?.market;
  return market?.status === 'coming_soon' && market.auditedAt !== '';
}

export function listFeaturedDiscoveryCities(): DiscoveryCity[] {
  return SUPPORTED_DISCOVERY_CITIES.filter((city) => city.source === 'featured');
}

export function listMatchdayDiscoveryCities(): DiscoveryCity[] {
  return SUPPORTED_DISCOVERY_CITIES.filter((city) => city.source === 'matchday_city');
}

function isOfferedGlobalCity(city: DiscoveryCity): boolean {
  return city.source === 'global' && getSupportedCity(city.backendCityKey)?.enabledInOnboarding === true;
}

export function listGlobalDiscoveryCities(): DiscoveryCity[] {
  return SUPPORTED_DISCOVERY_CITIES.filter(isOfferedGlobalCity);
}

export function listMoreDiscoveryCities(): DiscoveryCity[] {
  return SUPPORTED_DISCOVERY_CITIES.filter((city) => {
    const isListed =
      city.source === 'featured' || city.source === 'matchday_city' || isOfferedGlobalCity(city);
    return !isListed && getSupportedCity(city.backendCityKey)?.tier !== 'future_city';
  });
}

export function listMapReadyDiscoveryCities(): DiscoveryCity[] {
  return SUPPORTED_DISCOVERY_CITIES.filter((city) => isDiscoveryCityMapReady(city.cityKey));
}
