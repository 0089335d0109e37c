import { useFocusEffect, useRouter } from 'expo-router';
import { useCallback } from 'react';

import type { RouteHref } from '@/domain/shell/routeHref';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';

/** A step's view of onboarding. While the step is on show, it is the one that onboarding resumes at. */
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
    /** A resumed or linked step has no history to go back to. */
    goBack: () => (router.canGoBack() ? router.back() : router.replace(previous)),
    /** A step opened from the preview returns there. */
    goOn: (next: RouteHref) =>
      isEditing ? router.dismissTo('/(onboarding)/fan-passport-preview') : router.push(next),
  };
}
