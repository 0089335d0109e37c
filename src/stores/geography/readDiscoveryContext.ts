import { isCurrentSessionOwner } from '@/core/session/account';
import {
  type DiscoveryContextSnapshot,
  resolveDiscoveryContextSnapshot,
} from '@/domain/geography/scope/discoverySnapshot';
import type { TravelModeState } from '@/domain/travel/travelModeState';

import { useOnboardingStore } from '../onboarding/useOnboardingStore';
import { useProfileStore } from '../profile/useProfileStore';
import { useDiscoveryContextStore } from './useDiscoveryContextStore';

/** What discovery would show with this trip, for code outside a screen. */
export function readDiscoveryContextSnapshot(travelMode: TravelModeState | null): DiscoveryContextSnapshot {
  const { profile } = useProfileStore.getState();
  const { state: answers } = useOnboardingStore.getState();
  const { explorationOwner, explorationCityKey } = useDiscoveryContextStore.getState();

  return resolveDiscoveryContextSnapshot({
    travelMode,
    explorationCityKey: isCurrentSessionOwner(explorationOwner) ? explorationCityKey : null,
    homeCityKey: profile?.fanPassport.location.locationKey,
    homeCity: profile?.fanPassport.location.city,
    profileCityAuthoritative: profile !== null,
    onboardingCityKey: answers.cityKey,
    onboardingCityName: answers.cityName,
    manualCitySelected: answers.locationSource === 'manual',
  });
}
