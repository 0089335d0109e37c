import { type Coordinates, haversineDistanceKm } from '@/core/geo/distance';
import type { LocationPermissionStatus } from '@/platform/location/locationTypes';

import { resolveCityDisplayName } from '../cityDisplayNames';
import { SUPPORTED_CITIES } from '../supportedCities';
import { type DeviceCoordinates, resolveNearMeOrigin } from './coordinates';

export type PhysicalLocationSnapshot = {
  permission: LocationPermissionStatus;
  coordinates?: DeviceCoordinates;
  nearestCityKey?: string;
  nearestCityName?: string;
};

/** If a borough or suburb is nearest, returns its metro's key, but the distance to the borough or suburb itself. */
export function resolveNearestDiscoveryCityKey(point: Coordinates): {
  backendCityKey: string;
  distanceKm: number;
} {
  return SUPPORTED_CITIES.map((city) => ({
    backendCityKey: city.parentCityKey ?? city.cityKey,
    distanceKm: haversineDistanceKm(point, city),
  })).reduce((nearest, city) => (city.distanceKm < nearest.distanceKm ? city : nearest));
}

export function resolveNearestBackendCityKey(point: Coordinates): {
  backendCityKey: string;
  cityName: string;
} {
  const { backendCityKey } = resolveNearestDiscoveryCityKey(point);
  return { backendCityKey, cityName: resolveCityDisplayName({ backendCityKey }) };
}

export function resolvePhysicalLocationSnapshot(input: {
  permission: LocationPermissionStatus;
  coordinates?: DeviceCoordinates | null;
}): PhysicalLocationSnapshot {
  const { permission } = input;
  const coordinates = permission === 'granted' ? resolveNearMeOrigin(input.coordinates) : null;
  if (!coordinates) return { permission };

  const { backendCityKey, cityName } = resolveNearestBackendCityKey(coordinates);
  return { permission, coordinates, nearestCityKey: backendCityKey, nearestCityName: cityName };
}
