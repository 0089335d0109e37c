import * as Location from 'expo-location';

import { toPermissionStatus } from '../app/permissionStatus';
import type { FixAccuracy, LocationAccuracy, LocationFix, LocationPermission } from './locationTypes';

const ACCURACY_BY_GRANT: Record<string, LocationAccuracy> = {
  full: 'precise',
  fine: 'precise',
  reduced: 'approximate',
  coarse: 'approximate',
};

function toPermission(answer: Location.LocationPermissionResponse): LocationPermission {
  return {
    status: toPermissionStatus(answer),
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
