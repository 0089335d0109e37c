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
  /** The device's city. If the position is unknown, the default city. */
  context: DeviceLocationContext;
  isLoading: boolean;
  explorationCityKey: string | null;
  explorationReady: boolean;
};

/** Repeats the check until its result is used, because signing out during a check discards the result. */
async function finishFirstPositionCheck(): Promise<void> {
  await useDiscoveryContextStore.getState().refreshPhysical();
  if (!useDiscoveryContextStore.getState().physicalHydrated) await finishFirstPositionCheck();
}

/** Never asks for permission. */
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

  // Both effects depend on the store's state, so that they run again after the store was reset.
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
