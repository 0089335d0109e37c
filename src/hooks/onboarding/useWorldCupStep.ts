import { useFocusEffect, useRouter } from 'expo-router';
import { useCallback } from 'react';

import { Colors } from '@design/tokens/colors';

import {
  resolveWorldCupModeSkipRoute,
  shouldShowWorldCupTeamsSetup,
} from '@/domain/onboarding/onboardingSteps';

import { useOnboardingFlow } from './useOnboardingFlow';

const BRANCH_TOTAL_STEPS = 13;

export function useWorldCupStep(step: number) {
  const router = useRouter();
  const flow = useOnboardingFlow(step, '/(onboarding)/world-cup-mode');
  const isModeOn = shouldShowWorldCupTeamsSetup(flow.state);
  const skip = useCallback(() => router.replace(resolveWorldCupModeSkipRoute()), [router]);

  useFocusEffect(
    useCallback(() => {
      if (!isModeOn) skip();
    }, [isModeOn, skip]),
  );

  return {
    ...flow,
    progress: {
      step,
      totalSteps: BRANCH_TOTAL_STEPS,
      accentColor: Colors.createPurpleLight,
      onBack: flow.goBack,
      onSkip: skip,
    },
  };
}
