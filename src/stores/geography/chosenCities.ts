import type { ExtractState } from 'zustand';

import type { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import type { useProfileStore } from '@/stores/profile/useProfileStore';

// What the two stores contribute to deciding which city is being discovered.

export function selectOnboardingCity({
  state,
  hydrated,
  onboarded,
}: ExtractState<typeof useOnboardingStore>) {
  // The default city of whoever skipped the question is no choice, and gives way to the device's.
  const isChosen = state.locationSource !== 'fallback';
  return {
    onboardingCityKey: isChosen ? state.cityKey : undefined,
    onboardingCityName: isChosen ? state.cityName : undefined,
    manualCitySelected: state.locationSource === 'manual',
    onboarded,
    hydrated,
  };
}

export function selectProfileCity({ profile }: ExtractState<typeof useProfileStore>) {
  const home = profile?.fanPassport.location;
  return {
    travelMode: profile?.travelMode,
    homeCity: home?.city,
    homeCityKey: home?.locationKey,
    homeState: home?.state,
    homeCountry: home?.country,
    profileCityAuthoritative: profile !== null,
  };
}
