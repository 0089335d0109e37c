import type { LocationPermissionStatus } from '@/platform/location/locationTypes';

import { ensureDiscoveryCityAnchor } from '../discoveryCityAnchor';
import {
  type ActiveDiscoveryContext,
  type DiscoveryContextInput,
  getActiveDiscoveryContext,
} from '../scope/activeDiscoveryContext';
import type { DeviceCoordinates } from './coordinates';
import { resolvePhysicalLocationSnapshot } from './nearestCity';

export type DeviceLocationContext = Pick<
  ActiveDiscoveryContext,
  'cityKey' | 'cityName' | 'backendCityKey' | 'usedDefaultCity'
> & {
  source: ActiveDiscoveryContext['source'] | 'device' | 'manual';
  locationPermission: LocationPermissionStatus;
  /** Null without the permission or without a usable position. */
  coordinates: DeviceCoordinates | null;
};

/**
 * Uses the first of these that is known: the city picked by hand, the trip's city, the device's city, discovery's city.
 */
export function resolveLocationFirstCityContext(input: {
  permission: LocationPermissionStatus;
  coordinates?: DeviceCoordinates | null;
  discoveryInput: DiscoveryContextInput;
  manualCityKey?: string | null;
  manualCityName?: string | null;
}): DeviceLocationContext {
  const { coordinates = null, nearestCityKey, nearestCityName = '' } = resolvePhysicalLocationSnapshot(input);
  const device = { locationPermission: input.permission, coordinates, usedDefaultCity: false };

  const manual = ensureDiscoveryCityAnchor({ cityKey: input.manualCityKey, cityName: input.manualCityName });
  if (manual.backendCityKey) return { ...manual, ...device, source: 'manual' };

  const { source, cityKey, cityName, backendCityKey, usedDefaultCity } = getActiveDiscoveryContext(
    input.discoveryInput,
  );
  if (nearestCityKey && source !== 'travel_mode') {
    return {
      ...device,
      source: 'device',
      cityKey: nearestCityKey,
      cityName: nearestCityName,
      backendCityKey: nearestCityKey,
    };
  }
  return { ...device, source, cityKey, cityName, backendCityKey, usedDefaultCity };
}
