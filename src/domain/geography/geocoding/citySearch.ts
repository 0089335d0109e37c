import { foldText } from '@/core/text/fold';
import { uniqueBy } from '@/core/values/lists';
import type { OnboardingCity, OnboardingCityOption } from '@/domain/onboarding/onboardingState';

import { localizeStoredCityName } from '../localizedCityNames';
import { getSupportedCity } from '../supportedCities';
import { buildCityKeyFromGeocode, type GeocodedPlace, isSameTown } from './geocodedPlace';

const LOCAL_RESULT_LIMIT = 8;

export function filterOnboardingCitiesByQuery<City extends OnboardingCity>(
  cities: readonly City[],
  query: string,
  limit = LOCAL_RESULT_LIMIT,
): City[] {
  const text = foldText(query);
  const isNamed = ({ cityName, cityKey }: City) =>
    [cityName, localizeStoredCityName(cityName, cityKey)].some((name) => foldText(name).includes(text));
  return text ? cities.filter(isNamed).slice(0, limit) : [];
}

export function mapGeocodeToOnboardingCity(place: GeocodedPlace): OnboardingCityOption {
  return {
    cityKey: buildCityKeyFromGeocode(place),
    cityName: place.displayName,
    countryCode: place.countryCode?.toUpperCase(),
    source: 'search',
  };
}

export function dedupeOnboardingCities<City extends OnboardingCity>(cities: readonly City[]): City[] {
  const keyed = cities.filter((city) => city.cityKey.trim());
  return uniqueBy(keyed, (city) => city.cityKey.trim().toLowerCase());
}

export function listNewGeocodedCities(
  places: readonly GeocodedPlace[],
  localResults: readonly OnboardingCity[],
): OnboardingCityOption[] {
  const localKeys = new Set(localResults.map((city) => foldText(city.cityKey)));
  const localNames = new Set(localResults.map((city) => foldText(city.cityName)));
  const localTowns = localResults.flatMap((city) => getSupportedCity(city.cityKey) ?? []);
  const newPlaces = places.filter(
    (place) => !localTowns.some((town) => isSameTown(town, { ...place, city: place.placeName })),
  );
  return dedupeOnboardingCities(newPlaces.map(mapGeocodeToOnboardingCity)).filter(
    (city) => !localKeys.has(city.cityKey) && !localNames.has(foldText(city.cityName)),
  );
}
