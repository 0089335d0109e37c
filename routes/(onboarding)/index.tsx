import { OnboardingHold } from '@/components/onboarding/OnboardingHold';

export default function OnboardingIndexRoute() {
  return <OnboardingHold testID="onboarding-index-loading" />;
}
