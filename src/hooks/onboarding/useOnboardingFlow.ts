import { useFocusEffect, useRouter } from 'expo-router';
import { useCallback } from 'react';

import type { RouteHref } from '@/domain/shell/routeHref';
import { useRouteParam } from '@/hooks/shell/useRouteParam';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';

/** The onboarding state for one step. A member who leaves the app at this step continues here later. */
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
    /** If the step was resumed or opened by a link, there is no history, so opens the previous step. */
    goBack: () => (router.canGoBack() ? router.back() : router.replace(previous)),
    /** If the step was opened from the preview, returns to the preview. */
    goOn: (next: RouteHref) =>
      isEditing ? router.dismissTo('/(onboarding)/fan-passport-preview') : router.push(next),
  };
}
