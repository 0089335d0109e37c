import { useEffect, useMemo } from 'react';
import { useShallow } from 'zustand/react/shallow';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';
import {
  type DeviceLocationContext,
  resolveLocationFirstCityContext,
} from '@/domain/geography/location/locationFirstCity';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useDiscoveryContextStore } from '@/stores/geography/useDiscoveryContextStore';

export type LocationFallbackState = {
  /** The device's city, or the default one without a position. */
  context: DeviceLocationContext;
  /** True only until the first check has ended: later ones keep showing the last position. */
  isLoading: boolean;
  explorationCityKey: string | null;
  explorationReady: boolean;
};

/** A sign-out during the check discards its result, so it is repeated until one has counted. */
async function finishFirstPositionCheck(): Promise<void> {
  await useDiscoveryContextStore.getState().refreshPhysical();
  if (!useDiscoveryContextStore.getState().physicalHydrated) await finishFirstPositionCheck();
}

/** Loads the member's exploration city and keeps the device's position current. Never prompts. */
export function useLocationFallbackState(): LocationFallbackState {
  const owner = useSessionOwnerId();
  const { permission, coordinates, isLoading, isOwnExploration, explorationCityKey, explorationReady } =
    useDiscoveryContextStore(
      useShallow((state) => ({
        permission: state.physicalPermission,
        coordinates: state.physicalCoordinates,
        isLoading: !state.physicalHydrated,
        isOwnExploration: state.explorationOwner === owner,
        explorationCityKey: state.explorationCityKey,
        explorationReady: state.explorationReady,
      })),
    );
  const { hydrateExploration, refreshPhysical } = useDiscoveryContextStore.getState();

  // Both depend on the store's own state, so that they run again after it was reset.
  useEffect(() => {
    if (!isOwnExploration) void hydrateExploration(owner);
  }, [hydrateExploration, isOwnExploration, owner]);

  useEffect(() => {
    if (isLoading) void finishFirstPositionCheck();
    return subscribeToForegroundReturn(() => void refreshPhysical());
  }, [isLoading, refreshPhysical]);

  const context = useMemo(
    () => resolveLocationFirstCityContext({ permission, coordinates, discoveryInput: {} }),
    [permission, coordinates],
  );

  return {
    context,
    isLoading,
    explorationCityKey: isOwnExploration ? explorationCityKey : null,
    explorationReady: owner === null || (isOwnExploration && explorationReady),
  };
}
