import { useEffect } from 'react';

import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';

/** Brings back the answers that the member gave on another device, once their profile is here. */
export function useResumedAnswers(): void {
  const userId = useSessionOwnerId();
  const isAsking = useOnboardingStore((store) => store.hydrated && !store.onboarded);
  const hasProfile = useProfileStore(({ profile, isLoading }) => !isLoading && profile?.id === userId);

  useEffect(() => {
    const { profile } = useProfileStore.getState();
    if (isAsking && hasProfile && profile) useOnboardingStore.getState().adoptProfileAnswers(profile);
  }, [isAsking, hasProfile]);
}
