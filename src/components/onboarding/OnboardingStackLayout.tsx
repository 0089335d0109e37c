import { Stack } from 'expo-router';
import type { ReactNode } from 'react';

import { AuthOnboardingColors } from '@design/tokens/authOnboarding';

import { useResumedAnswers } from '@/hooks/onboarding/useResumedAnswers';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';

import { OnboardingHold } from './OnboardingHold';

/**
 * Renders a step only after the stored answers are loaded. Otherwise, the step would store its own progress and
 * overwrite those answers.
 */
function AfterHydration({ children }: { children: ReactNode }) {
  return useOnboardingStore((store) => store.hydrated) ? children : <OnboardingHold />;
}

export function OnboardingStackLayout() {
  useResumedAnswers();

  return (
    <Stack
      screenOptions={{
        headerShown: false,
        contentStyle: { backgroundColor: AuthOnboardingColors.background },
      }}
      screenLayout={({ children }) => <AfterHydration>{children}</AfterHydration>}
    />
  );
}
