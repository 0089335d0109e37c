import type { Coordinates } from '@/core/geo/distance';
import type { LocationFix, LocationPermission } from '@/platform/location/locationTypes';

type FakeLocationService = {
  permission: LocationPermission;
  promptAnswer: LocationPermission;
  promptCount: number;
  servicesEnabled: boolean;
  lastKnownFix: LocationFix | null;
  requestFix: () => Promise<LocationFix>;
};

const GRANTED: LocationPermission = { status: 'granted', canAskAgain: true, accuracy: 'precise' };

function buildUnaskedService(): FakeLocationService {
  return {
    permission: { status: 'undetermined', canAskAgain: true, accuracy: 'unknown' },
    promptAnswer: GRANTED,
    promptCount: 0,
    servicesEnabled: true,
    lastKnownFix: null,
    requestFix: () => Promise.reject(new Error('Cannot obtain current location')),
  };
}

export const deviceLocation = buildUnaskedService();

export function resetDeviceLocation(): void {
  Object.assign(deviceLocation, buildUnaskedService());
}

export function buildFix(point: Coordinates, timestamp = Date.now()): LocationFix {
  return { coords: { ...point, accuracy: 25 }, timestamp };
}

export function placeDeviceAt(point: Coordinates): void {
  deviceLocation.permission = GRANTED;
  deviceLocation.requestFix = async () => buildFix(point);
}
