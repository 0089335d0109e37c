import { useFocusEffect, useNavigation, useRouter } from 'expo-router';
import { useCallback } from 'react';

import { resolveOnboardingRouteFromSlug } from '@/domain/onboarding/onboardingSteps';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { goHome } from '@/services/shell/navigation/leaveScreen';

export function OnboardingLinkStep() {
  const router = useRouter();
  const navigation = useNavigation();
  const step = useRouteParam('step');

  const redirect = useCallback(() => {
    // Members have no onboarding screens.
    const hasOnboarding = navigation.getState()?.routeNames.includes('(onboarding)');
    if (hasOnboarding) router.replace(resolveOnboardingRouteFromSlug(step));
    else goHome(router);
  }, [navigation, router, step]);
  useFocusEffect(redirect);
  return null;
}
