import { useEffect } from 'react';

import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { resumeOnboardingAnswers } from '@/stores/onboarding/onboardingProgress';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';

/** Loads the onboarding answers that the member gave on another device. */
export function useResumedAnswers(): void {
  const userId = useSessionOwnerId();
  const isAsking = useOnboardingStore((store) => store.hydrated && !store.onboarded);

  useEffect(() => {
    if (userId && isAsking) void resumeOnboardingAnswers(userId);
  }, [userId, isAsking]);
}
