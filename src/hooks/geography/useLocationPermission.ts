import { useCallback, useEffect, useState } from 'react';

import { resolveCityFromCoordinatesSafe } from '@/domain/onboarding/locationStep';
import type { LocationPermissionStatus } from '@/platform/location/locationTypes';
import { getCurrentDeviceCoordinates } from '@/services/geography/deviceLocation';
import {
  getForegroundPermissionStatus,
  requestForegroundLocationPermission,
} from '@/services/geography/locationPermission';

export function useLocationPermission() {
  const [permissionStatus, setPermissionStatus] = useState<LocationPermissionStatus>('undetermined');
  const [isRequesting, setIsRequesting] = useState(false);

  const refreshPermissionStatus = useCallback(async () => {
    const status = await getForegroundPermissionStatus();
    setPermissionStatus(status);
    return status;
  }, []);

  useEffect(() => void getForegroundPermissionStatus().then(setPermissionStatus), []);

  const requestPermission = useCallback(async () => {
    setIsRequesting(true);
    try {
      const status = await requestForegroundLocationPermission();
      setPermissionStatus(status);
      return status;
    } finally {
      setIsRequesting(false);
    }
  }, []);

  const resolveCityFromDevice = useCallback(async () => {
    if ((await refreshPermissionStatus()) !== 'granted') return null;
    return resolveCityFromCoordinatesSafe(await getCurrentDeviceCoordinates());
  }, [refreshPermissionStatus]);

  return {
    permissionStatus,
    isRequesting,
    refreshPermissionStatus,
    requestPermission,
    resolveCityFromDevice,
  };
}
