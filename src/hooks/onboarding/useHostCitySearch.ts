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

// The backend's list of cities is generated from the same registry, so it would add none.
const CANDIDATES = [
  ...withSource(worldCupHostCities, 'host_city'),
  ...withSource([...featuredCities, ...globalCities], 'featured'),
  ...withSource(listMapReadyDiscoveryCities().map(toOnboardingCity), 'search'),
];

export function useHostCitySearch() {
  return useOnboardingCitySearch(CANDIDATES);
}
