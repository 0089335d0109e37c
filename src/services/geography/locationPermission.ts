import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { promptForLocationPermission, readLocationPermission } from '@/platform/location/location';
import type { LocationAccuracy, LocationPermissionStatus } from '@/platform/location/locationTypes';

export type OnboardingLocationPermissionResult =
  | { status: 'granted'; accuracy: LocationAccuracy }
  | { status: 'denied'; canAskAgain: boolean }
  | { status: 'unavailable' };

function logPermissionStatus(status: string, context: string): void {
  logFeatureEvent({
    feature: 'permissions',
    event: 'status',
    level: 'info',
    data: { kind: 'location', status, context },
  });
}

export async function getForegroundPermissionStatus(): Promise<LocationPermissionStatus> {
  const permission = await readLocationPermission().catch(() => null);
  const status = permission?.status ?? 'undetermined';
  logPermissionStatus(status, 'getForegroundPermissionStatus');
  return status;
}

export async function requestForegroundLocationPermission(): Promise<'granted' | 'denied'> {
  logPermissionStatus('requesting', 'requestForegroundLocationPermission');
  const answer = await promptForLocationPermission().catch(() => null);
  const status = answer?.status === 'granted' ? 'granted' : 'denied';
  logPermissionStatus(status, 'requestForegroundLocationPermission');
  return status;
}

export async function requestForegroundLocationForOnboarding(): Promise<OnboardingLocationPermissionResult> {
  try {
    const current = await readLocationPermission();
    const isSettled = current.status === 'granted' || (current.status === 'denied' && !current.canAskAgain);
    const { status, accuracy, canAskAgain } = isSettled ? current : await promptForLocationPermission();
    return status === 'granted' ? { status, accuracy } : { status: 'denied', canAskAgain };
  } catch {
    return { status: 'unavailable' };
  }
}
