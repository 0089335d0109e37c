import { useFocusEffect, useRouter } from 'expo-router';
import { useCallback } from 'react';

import type { RouteHref } from '@/domain/shell/routeHref';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';

export function useOnboardingFlow(step: number, previous: RouteHref) {
  const router = useRouter();
  const store = useOnboardingStore();
  const { setCurrentStep } = store;
  const isEditing = useRouteParam('edit') === '1';

  useFocusEffect(
    useCallback(() => {
      if (!isEditing) setCurrentStep(step);
    }, [isEditing, setCurrentStep, step]),
  );

  return {
    ...store,
    goBack: () => (router.canGoBack() ? router.back() : router.replace(previous)),
    goOn: (next: RouteHref) =>
      isEditing ? router.dismissTo('/(onboarding)/fan-passport-preview') : router.push(next),
  };
}
