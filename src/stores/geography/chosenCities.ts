import type { ExtractState } from 'zustand';

import type { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import type { useProfileStore } from '@/stores/profile/useProfileStore';

// What the two stores contribute to deciding which city is being discovered.

export function selectOnboardingCity({
  state,
  hydrated,
  onboarded,
}: ExtractState<typeof useOnboardingStore>) {
  return {
    onboardingCityKey: state.cityKey,
    onboardingCityName: state.cityName,
    manualCitySelected: state.locationSource === 'manual',
    onboarded,
    hydrated,
  };
}

export function selectProfileCity({ profile }: ExtractState<typeof useProfileStore>) {
  return {
    travelMode: profile?.travelMode,
    homeCity: profile?.fanPassport.location.city,
    homeCityKey: profile?.fanPassport.location.locationKey,
    profileCityAuthoritative: profile !== null,
  };
}
