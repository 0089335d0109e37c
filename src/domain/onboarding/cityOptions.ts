import { uniqueBy } from '@/core/values/lists';
import type { DiscoveryCity, DiscoveryMarketStatus } from '@/domain/geography/cityTypes';
import { isMexicoRolloutLive, listMexicoRolloutPickerCities } from '@/domain/geography/countryRollout';
import {
  isDiscoveryCityMapReady,
  isDiscoveryMarketInventoryBacked,
  isDiscoveryMarketSelectable,
  listFeaturedDiscoveryCities,
  listGlobalDiscoveryCities,
  listMapReadyDiscoveryCities,
  listMatchdayDiscoveryCities,
  listMoreDiscoveryCities,
  resolveInventoryDrivenMarketStatus,
} from '@/domain/geography/discoveryCities';
import { PROFILE_HOME_LOCATION_OPTIONS } from '@/domain/profile/homeLocationOptions';

import { toOnboardingCity } from './cityCatalog';
import type { OnboardingCity } from './onboardingState';

export type CityOption = OnboardingCity & { marketStatus: DiscoveryMarketStatus };

/** By backend city key. */
export type CityInventory = ReadonlyMap<string, { spots: number; events: number }>;

function isOffered(city: DiscoveryCity, inventory: CityInventory): boolean {
  if (!isDiscoveryCityMapReady(city.cityKey)) return false;
  const { spots = 0, events = 0 } = inventory.get(city.backendCityKey) ?? {};
  const isOpen =
    city.countryCode === 'MX'
      ? isMexicoRolloutLive() && isDiscoveryMarketSelectable(city.cityKey)
      : isDiscoveryMarketInventoryBacked(city.cityKey);
  return isOpen || spots > 0 || events > 0;
}

function toCityOption(city: DiscoveryCity, inventory: CityInventory): CityOption {
  const { market } = city;
  const counted = inventory.get(city.backendCityKey);
  const marketStatus = resolveInventoryDrivenMarketStatus(
    market.status,
    counted?.spots ?? market.verifiedPublicSpotCount ?? 0,
    Math.max(market.upcomingPublicEvents, counted?.events ?? 0),
  );
  return { ...toOnboardingCity(city), marketStatus };
}

export function listCityOptions(inventory: CityInventory): CityOption[] {
  const homes = PROFILE_HOME_LOCATION_OPTIONS.map(({ cityKey, locationLabel }): CityOption => ({
    cityKey,
    cityName: locationLabel,
    countryCode: 'US',
    marketStatus: 'ready',
  }));
  const cities = [
    ...listMatchdayDiscoveryCities().filter((city) => city.countryCode === 'US'),
    ...listFeaturedDiscoveryCities(),
    ...listGlobalDiscoveryCities(),
    ...listMoreDiscoveryCities(),
    ...listMexicoRolloutPickerCities(),
    ...listMapReadyDiscoveryCities(),
  ]
    .filter((city) => isOffered(city, inventory))
    .map((city) => toCityOption(city, inventory));

  return uniqueBy([...homes, ...cities], (city) => city.cityKey);
}
