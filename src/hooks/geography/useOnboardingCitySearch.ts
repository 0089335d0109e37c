import { useMemo, useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { uniqueBy } from '@/core/values/lists';
import {
  dedupeOnboardingCities,
  filterOnboardingCitiesByQuery,
  listNewGeocodedCities,
} from '@/domain/geography/geocoding/citySearch';
import type { OnboardingCity } from '@/domain/onboarding/onboardingState';

import { useDebouncedGeocodePlaces } from './useDebouncedGeocodePlaces';

export function useOnboardingCitySearch<City extends OnboardingCity>(cities: readonly City[]) {
  const { language } = useAppTranslation();
  const [search, setSearch] = useState('');
  const { results: places, isGeocoding, hasFailed } = useDebouncedGeocodePlaces(search, { language });

  const cityLookup = useMemo(
    () => new Map(uniqueBy(cities, (city) => city.cityKey).map((city) => [city.cityKey, city])),
    [cities],
  );

  const results = useMemo(() => {
    const localResults = filterOnboardingCitiesByQuery([...cityLookup.values()], search);
    const geocodedCities = listNewGeocodedCities(places, localResults);
    return {
      localResults,
      geocodedCities,
      searchResults: dedupeOnboardingCities([...localResults, ...geocodedCities]),
    };
  }, [cityLookup, search, places]);

  return { search, setSearch, cityLookup, ...results, isGeocoding, hasFailed };
}
