import { useEffect, useState } from 'react';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';
import { MINUTE_MS } from '@/core/time/durations';
import { resolveNearMeOrigin } from '@/domain/geography/location/coordinates';
import { useLocationFallbackState } from '@/hooks/geography/useLocationFallbackState';
import { useDiscoveryContextStore } from '@/stores/geography/useDiscoveryContextStore';

const MAP_PREVIEW_LOCATION_MAX_AGE_MS = 10 * MINUTE_MS;

/** The device's position for as long as it is recent enough to tell a distance by. */
export function useFreshMapPreviewCoordinates() {
  const { context, isLoading } = useLocationFallbackState();
  const fixedAt = useDiscoveryContextStore((store) => store.physicalUpdatedAt);
  const [checkedAt, setCheckedAt] = useState(Date.now);

  useEffect(() => {
    if (fixedAt === null) return undefined;
    const check = () => setCheckedAt(Date.now());
    const timer = setTimeout(check, fixedAt + MAP_PREVIEW_LOCATION_MAX_AGE_MS + 1 - Date.now());
    // Timers stand still in the background.
    const unsubscribe = subscribeToForegroundReturn(check);
    return () => {
      clearTimeout(timer);
      unsubscribe();
    };
  }, [fixedAt]);

  const isFresh = fixedAt !== null && checkedAt - fixedAt <= MAP_PREVIEW_LOCATION_MAX_AGE_MS;
  return isFresh && !isLoading && context.locationPermission === 'granted'
    ? resolveNearMeOrigin(context.coordinates)
    : null;
}
