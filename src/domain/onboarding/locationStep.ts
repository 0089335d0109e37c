import type { Coordinates } from '@/core/geo/distance';
import {
  resolveNearestBackendCityKey,
  resolveNearestDiscoveryCityKey,
} from '@/domain/geography/location/nearestCity';

import { featuredCities, globalCities, worldCupHostCities } from './cityCatalog';
import type { OnboardingCityOption } from './onboardingState';

const MAX_HOME_DISTANCE_KM = 100;

type LocationDecision =
  | { action: 'continue_preview'; city?: OnboardingCityOption }
  | { action: 'force_choose_city'; reason: 'no_city_without_grant' | 'resolve_failed' };

export function resolveCityFromCoordinates(coordinates: Coordinates): OnboardingCityOption {
  const { backendCityKey, cityName } = resolveNearestBackendCityKey(coordinates);
  const catalog = [...featuredCities, ...globalCities, ...worldCupHostCities];
  const listed =
    catalog.find((city) => city.cityName === cityName) ??
    catalog.find((city) => city.cityKey === backendCityKey);

  return { ...(listed ?? { cityKey: backendCityKey, cityName }), source: 'gps' };
}

export function resolveCityFromCoordinatesSafe(
  coordinates: Coordinates | null | undefined,
): OnboardingCityOption | null {
  try {
    const isNearCity =
      coordinates && resolveNearestDiscoveryCityKey(coordinates).distanceKm <= MAX_HOME_DISTANCE_KM;
    return isNearCity ? resolveCityFromCoordinates(coordinates) : null;
  } catch {
    return null;
  }
}

export function resolveOnboardingAfterLocation(input: {
  permissionOutcome: 'granted' | 'denied';
  resolvedCity: OnboardingCityOption | null;
  existingCityKey?: string;
}): LocationDecision {
  const wasGranted = input.permissionOutcome === 'granted';
  if (wasGranted && input.resolvedCity?.cityKey.trim())
    return { action: 'continue_preview', city: input.resolvedCity };
  if (input.existingCityKey?.trim()) return { action: 'continue_preview' };
  return { action: 'force_choose_city', reason: wasGranted ? 'resolve_failed' : 'no_city_without_grant' };
}
