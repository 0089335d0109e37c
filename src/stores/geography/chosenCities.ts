import type { ExtractState } from 'zustand';

import type { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import type { useProfileStore } from '@/stores/profile/useProfileStore';

export function selectOnboardingCity({
  state,
  hydrated,
  onboarded,
}: ExtractState<typeof useOnboardingStore>) {
  // If the member skipped the question about their city, the default city isn't their choice. So the device's city may
  // replace it.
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
