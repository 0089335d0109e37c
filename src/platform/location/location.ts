import * as Location from 'expo-location';

import type { FixAccuracy, LocationAccuracy, LocationFix, LocationPermission } from './locationTypes';

const ACCURACY_BY_GRANT: Record<string, LocationAccuracy> = {
  full: 'precise',
  fine: 'precise',
  reduced: 'approximate',
  coarse: 'approximate',
};

/**
 * Android also reports "denied" after a first refusal, and once "Only this time" has ended. It still shows its dialog
 * then, so that doesn't count as a refusal. Otherwise, the app would send the member to the system's settings.
 */
function toPermission(answer: Location.LocationPermissionResponse): LocationPermission {
  const isRefused = answer.status === Location.PermissionStatus.DENIED && !answer.canAskAgain;
  const refusal = isRefused ? 'denied' : 'undetermined';
  return {
    status: answer.granted ? 'granted' : refusal,
    canAskAgain: answer.canAskAgain,
    accuracy: ACCURACY_BY_GRANT[answer.ios?.accuracy ?? answer.android?.accuracy ?? ''] ?? 'unknown',
  };
}

export async function readLocationPermission(): Promise<LocationPermission> {
  return toPermission(await Location.getForegroundPermissionsAsync());
}

export async function promptForLocationPermission(): Promise<LocationPermission> {
  return toPermission(await Location.requestForegroundPermissionsAsync());
}

export function areLocationServicesEnabled(): Promise<boolean> {
  return Location.hasServicesEnabledAsync();
}

export function readLastKnownFix(): Promise<LocationFix | null> {
  return Location.getLastKnownPositionAsync();
}

export function requestFix(accuracy: FixAccuracy): Promise<LocationFix> {
  return Location.getCurrentPositionAsync({
    accuracy: accuracy === 'high' ? Location.Accuracy.High : Location.Accuracy.Balanced,
    // Otherwise, Android opens a dialog at each request if the phone's location uses GPS alone.
    mayShowUserSettingsDialog: false,
  });
}
