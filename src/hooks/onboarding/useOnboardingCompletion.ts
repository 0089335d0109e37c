import { useRouter } from 'expo-router';
import { useState } from 'react';

import { currentSessionOwnerId } from '@/core/session/account';
import { AUTH_ROUTES } from '@/domain/auth/routing/sessionRoutes';
import { useSingleAttempt } from '@/hooks/forms/useSingleAttempt';
import { finishOnboarding, type OnboardingBlock } from '@/stores/onboarding/finishOnboarding';

export function useOnboardingCompletion() {
  const router = useRouter();
  const { running, attempt } = useSingleAttempt<'finish'>();
  const [block, setBlock] = useState<OnboardingBlock | null>(null);

  const completeOnboarding = () =>
    attempt('finish', async () => {
      setBlock(null);
      const outcome = await finishOnboarding();
      if (outcome === 'account_changed') return;
      if (outcome !== 'completed') return setBlock(outcome);
      router.replace(currentSessionOwnerId() ? AUTH_ROUTES.tabs : AUTH_ROUTES.signUp);
    });

  return { completeOnboarding, isCompleting: running !== null, block, clearBlock: () => setBlock(null) };
}
