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
    const hasOnboarding = navigation.getState()?.routeNames.includes('(onboarding)');
    if (hasOnboarding) return router.replace(resolveOnboardingRouteFromSlug(step));
    // Members have no onboarding screens. If another link has started the app, its screen would stay below home.
    if (router.canDismiss()) router.dismissAll();
    return goHome(router);
  }, [navigation, router, step]);
  useFocusEffect(redirect);
  return null;
}
