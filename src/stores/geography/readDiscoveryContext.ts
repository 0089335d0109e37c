import { isCurrentSessionOwner } from '@/core/session/account';
import {
  type DiscoveryContextSnapshot,
  resolveDiscoveryContextSnapshot,
} from '@/domain/geography/scope/discoverySnapshot';
import type { TravelModeState } from '@/domain/travel/travelModeState';

import { useOnboardingStore } from '../onboarding/useOnboardingStore';
import { useProfileStore } from '../profile/useProfileStore';
import { selectOnboardingCity, selectProfileCity } from './chosenCities';
import { useDiscoveryContextStore } from './useDiscoveryContextStore';

/** For code outside React components. */
export function readDiscoveryContextSnapshot(travelMode: TravelModeState | null): DiscoveryContextSnapshot {
  const { explorationOwner, explorationCityKey } = useDiscoveryContextStore.getState();

  return resolveDiscoveryContextSnapshot({
    ...selectOnboardingCity(useOnboardingStore.getState()),
    ...selectProfileCity(useProfileStore.getState()),
    travelMode,
    explorationCityKey: isCurrentSessionOwner(explorationOwner) ? explorationCityKey : null,
  });
}
