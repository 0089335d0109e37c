/*
 * Gives the member's coordinates for the map's previews, or null when they can't be relied on. The
 * position must be at most about ten minutes old, the location state must have loaded and the
 * permission must be granted.
 */
import { MINUTE_MS } from '@/core/time/durations';
import { resolveNearMeOrigin } from '@/domain/geography/location/coordinates';
import { useFreshFix } from '@/hooks/geography/useFreshFix';
import { useLocationFallbackState } from '@/hooks/geography/useLocationFallbackState';
import { useDiscoveryContextStore } from '@/stores/geography/useDiscoveryContextStore';

const MAP_PREVIEW_LOCATION_MAX_AGE_MS = 10 * MINUTE_MS;

export function useFreshMapPreviewCoordinates() {
  const { context, isLoading } = useLocationFallbackState();
  const fixedAt = useDiscoveryContextStore((store) => store.physicalUpdatedAt);
  const isFresh = useFreshFix(fixedAt, MAP_PREVIEW_LOCATION_MAX_AGE_MS);

  return isFresh && !isLoading && context.locationPermission === 'granted'
    ? resolveNearMeOrigin(context.coordinates)
    : null;
}
