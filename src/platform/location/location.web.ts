import type { FixAccuracy, LocationFix, LocationPermission, LocationPermissionStatus } from './locationTypes';

const BROWSER_CACHE_MS = 60_000;

/** Safari keeps reporting "prompt" after the member has answered, so the answer is remembered for the visit. */
let lastAnswer: LocationPermissionStatus = 'undetermined';

function toPermission(status: LocationPermissionStatus): LocationPermission {
  return { status, canAskAgain: status !== 'denied', accuracy: 'unknown' };
}

export async function readLocationPermission(): Promise<LocationPermission> {
  const { state } = await navigator.permissions.query({ name: 'geolocation' });
  return toPermission(state === 'prompt' ? lastAnswer : state);
}

/** Browsers ask for the permission only when the position is requested. */
export async function promptForLocationPermission(): Promise<LocationPermission> {
  lastAnswer = await new Promise<LocationPermissionStatus>((resolve) => {
    navigator.geolocation.getCurrentPosition(
      () => resolve('granted'),
      (error) => resolve(error.code === error.PERMISSION_DENIED ? 'denied' : 'granted'),
      { maximumAge: Infinity, timeout: 5000 },
    );
  });
  return toPermission(lastAnswer);
}

export async function areLocationServicesEnabled(): Promise<boolean> {
  return 'geolocation' in navigator;
}

/** Always null, because the browser already answers `requestFix` from its own cache. */
export async function readLastKnownFix(): Promise<LocationFix | null> {
  return null;
}

export function requestFix(accuracy: FixAccuracy): Promise<LocationFix> {
  const isHigh = accuracy === 'high';
  return new Promise((resolve, reject) => {
    navigator.geolocation.getCurrentPosition(
      resolve,
      (error) => reject(new Error(`LocationUnavailable: ${error.message}`)),
      { enableHighAccuracy: isHigh, maximumAge: isHigh ? 0 : BROWSER_CACHE_MS },
    );
  });
}
