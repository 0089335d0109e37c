import { useEffect, useEffectEvent, useState } from 'react';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';
import { canOpenAppSettings, openAppSettings } from '@/platform/app/appSettings';
import type { LocationPermissionStatus } from '@/platform/location/locationTypes';
import {
  getForegroundPermissionStatus,
  requestForegroundLocationForOnboarding,
} from '@/services/geography/locationPermission';

export function useLocationPermissionAction(permission: LocationPermissionStatus, onGranted?: () => void) {
  const [isBusy, setBusy] = useState(false);
  const [isBlocked, setBlocked] = useState(false);
  const [error, setError] = useState<'denied' | 'unavailable' | null>(null);
  const opensSettings = canOpenAppSettings && (permission === 'denied' || isBlocked);

  function handleGranted() {
    setBlocked(false);
    setError(null);
    onGranted?.();
  }

  const handleReturn = useEffectEvent(
    (status: LocationPermissionStatus) => status === 'granted' && handleGranted(),
  );
  useEffect(
    () => subscribeToForegroundReturn(() => void getForegroundPermissionStatus().then(handleReturn)),
    [],
  );

  async function request() {
    const result = await requestForegroundLocationForOnboarding();
    if (result.status === 'granted') return handleGranted();
    if (result.status === 'denied') setBlocked(!result.canAskAgain);
    setError(result.status);
  }

  async function press() {
    if (isBusy) return;
    setBusy(true);
    setError(null);
    await (opensSettings ? openAppSettings() : request()).catch(() => setError('unavailable'));
    setBusy(false);
  }

  return { press: () => void press(), isBusy, opensSettings, error };
}
