import { create } from 'zustand';

import { createInFlight } from '@/core/async/inFlight';
import { isCurrentSessionOwner } from '@/core/session/account';
import { readOwnedAsyncJson, writeOwnedAsyncJson } from '@/core/storage/ownedStorage';
import { trimToNull } from '@/core/text/trim';
import type { DeviceCoordinates } from '@/domain/geography/location/coordinates';
import {
  type DiscoveryLocation,
  isSameDiscoveryLocation,
  type UncommittedDiscoveryLocation,
} from '@/domain/geography/scope/discoveryLocation';
import type { LocationPermissionStatus } from '@/platform/location/locationTypes';
import { getCurrentDeviceLocation } from '@/services/geography/deviceLocation';
import { getForegroundPermissionStatus } from '@/services/geography/locationPermission';

const EXPLORATION_KEY = 'oravine:discovery-exploration:v1';

type DiscoveryContextState = {
  location: DiscoveryLocation | null;
  backendCityKey: string | null;
  explorationOwner: string | null;
  /** The city that the member is exploring without planning a trip. */
  explorationCityKey: string | null;
  explorationReady: boolean;
  physicalPermission: LocationPermissionStatus;
  physicalCoordinates: DeviceCoordinates | null;
  physicalLoading: boolean;
  physicalHydrated: boolean;
  /** When the device measured the position, which can be well before the app asked for it. */
  physicalUpdatedAt: number | null;
  version: number;
};

type DiscoveryContextActions = {
  hydrateExploration: (owner: string | null) => Promise<void>;
  setExplorationCity: (expectedOwner: string, cityKey: string | null) => boolean;
  commit: (next: {
    location: UncommittedDiscoveryLocation;
    backendCityKey: string | null;
  }) => DiscoveryLocation;
  refreshPhysical: () => Promise<void>;
  reset: () => void;
};

const INITIAL_STATE: DiscoveryContextState = {
  location: null,
  backendCityKey: null,
  explorationOwner: null,
  explorationCityKey: null,
  explorationReady: false,
  physicalPermission: 'undetermined',
  physicalCoordinates: null,
  physicalLoading: true,
  physicalHydrated: false,
  physicalUpdatedAt: null,
  version: 0,
};

async function readExplorationCity(owner: string | null): Promise<string | null> {
  if (!isCurrentSessionOwner(owner)) return null;
  return readOwnedAsyncJson({
    key: EXPLORATION_KEY,
    fallback: null,
    isData: (data): data is string => trimToNull(data) !== null,
    feature: 'location',
    source: 'discoveryExploration',
  });
}

/** Which city the member is browsing, and where their device is. */
export const useDiscoveryContextStore = create<DiscoveryContextState & DiscoveryContextActions>(
  (set, get) => {
    const positionChecks = createInFlight<void>();
    let explorationGeneration = 0;
    let physicalGeneration = 0;

    async function checkPosition(): Promise<void> {
      const generation = physicalGeneration;
      set({ physicalLoading: true });

      const physicalPermission = await getForegroundPermissionStatus();
      if (generation !== physicalGeneration) return;
      set({ physicalPermission });

      const position = physicalPermission === 'granted' ? await getCurrentDeviceLocation() : null;
      if (generation !== physicalGeneration) return;
      set({
        physicalCoordinates: position?.coordinates ?? null,
        physicalUpdatedAt: position?.observedAt ?? null,
        physicalLoading: false,
        physicalHydrated: true,
      });
    }

    return {
      ...INITIAL_STATE,

      async hydrateExploration(owner) {
        if (get().explorationOwner === owner) return;

        const generation = ++explorationGeneration;
        set({ explorationOwner: owner, explorationCityKey: null, explorationReady: false });
        const explorationCityKey = await readExplorationCity(owner);
        if (generation === explorationGeneration) set({ explorationCityKey, explorationReady: true });
      },

      setExplorationCity(expectedOwner, cityKey) {
        if (get().explorationOwner !== expectedOwner || !get().explorationReady) return false;

        set({ explorationCityKey: cityKey });
        // If the choice can't be stored, it still applies until the app closes.
        writeOwnedAsyncJson(EXPLORATION_KEY, cityKey, { expectedOwnerId: expectedOwner }).catch(
          () => undefined,
        );
        return true;
      },

      commit({ location, backendCityKey }) {
        const current = get();
        if (
          current.location &&
          current.backendCityKey === backendCityKey &&
          isSameDiscoveryLocation(current.location, location)
        ) {
          return current.location;
        }

        const committed = { ...location, revision: current.version + 1 };
        set({ location: committed, backendCityKey, version: committed.revision });
        return committed;
      },

      refreshPhysical: () => positionChecks.run('position', checkPosition),

      reset() {
        explorationGeneration += 1;
        physicalGeneration += 1;
        positionChecks.clear();
        set(INITIAL_STATE);
      },
    };
  },
);
