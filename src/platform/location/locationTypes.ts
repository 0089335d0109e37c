export type LocationPermissionStatus = 'granted' | 'denied' | 'undetermined';
export type LocationAccuracy = 'precise' | 'approximate' | 'unknown';

export type LocationPermission = {
  status: LocationPermissionStatus;
  canAskAgain: boolean;
  accuracy: LocationAccuracy;
};

export type LocationFix = {
  coords: { latitude: number; longitude: number; accuracy: number | null };
  timestamp: number;
};

export type FixAccuracy = 'balanced' | 'high';
