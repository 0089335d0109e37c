import { Redirect } from 'expo-router';

import { resolveOnboardingRouteFromSlug } from '@/domain/onboarding/onboardingSteps';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

export function OnboardingLinkStep() {
  return <Redirect href={resolveOnboardingRouteFromSlug(useRouteParam('step'))} />;
}
