import { listMapReadyDiscoveryCities } from '@/domain/geography/discoveryCities';
import {
  featuredCities,
  globalCities,
  toOnboardingCity,
  worldCupHostCities,
} from '@/domain/onboarding/cityCatalog';
import type { OnboardingCity, OnboardingLocationSource } from '@/domain/onboarding/onboardingState';
import { useOnboardingCitySearch } from '@/hooks/geography/useOnboardingCitySearch';

const withSource = (cities: readonly OnboardingCity[], source: OnboardingLocationSource) =>
  cities.map((city) => ({ ...city, source }));

const CANDIDATES = [
  ...withSource(worldCupHostCities, 'host_city'),
  ...withSource([...featuredCities, ...globalCities], 'featured'),
  ...withSource(listMapReadyDiscoveryCities().map(toOnboardingCity), 'search'),
];

export function useHostCitySearch() {
  return useOnboardingCitySearch(CANDIDATES);
}
