import { useMemo } from 'react';

import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { PreferredCity } from '@/domain/ranking/taste/declaredTaste';
import {
  buildUserDiscoveryWeightsFromSources,
  shouldUseOnboardingDiscoveryPreferences,
  type UserDiscoveryWeights,
} from '@/domain/ranking/taste/userWeights';
import { useAccountPersona } from '@/hooks/auth/useAccountPersona';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { useBehavioralPreferenceBoost } from './useBehavioralPreferenceBoost';
import { useJsonStableValue } from './useJsonStableValue';

const NO_EVENTS: readonly DiscoveryEvent[] = [];

export function usePersonalizedDiscoveryWeights(
  { cityName, backendCityKey }: PreferredCity,
  events = NO_EVENTS,
): UserDiscoveryWeights {
  const { canUseMockData } = useAccountPersona();
  const profile = useProfileStore((store) => store.profile);
  const usesAnswers = shouldUseOnboardingDiscoveryPreferences({
    hasProfile: Boolean(profile),
    canUseMockData,
  });
  const onboarding = useOnboardingStore(({ state }) => (usesAnswers ? state : null));
  const behavioralBoost = useBehavioralPreferenceBoost(events);

  const weights = useMemo(
    () =>
      buildUserDiscoveryWeightsFromSources({
        profile,
        onboarding,
        cityName,
        backendCityKey,
        behavioralBoost,
      }),
    [profile, onboarding, cityName, backendCityKey, behavioralBoost],
  );
  return useJsonStableValue(weights);
}
