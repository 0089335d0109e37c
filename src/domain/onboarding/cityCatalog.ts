import type { DiscoveryCity } from '@/domain/geography/cityTypes';
import {
  listFeaturedDiscoveryCities,
  listGlobalDiscoveryCities,
  listMatchdayDiscoveryCities,
} from '@/domain/geography/discoveryCities';

import type { OnboardingCity } from './onboardingState';

export function toOnboardingCity({ cityKey, displayName, countryCode }: DiscoveryCity): OnboardingCity {
  return { cityKey, cityName: displayName, countryCode };
}

export const worldCupHostCities: readonly OnboardingCity[] =
  listMatchdayDiscoveryCities().map(toOnboardingCity);
export const featuredCities: readonly OnboardingCity[] = listFeaturedDiscoveryCities().map(toOnboardingCity);
export const globalCities: readonly OnboardingCity[] = listGlobalDiscoveryCities().map(toOnboardingCity);
