import { captureAccount } from '@/core/session/account';
import { onboardingStateNeedsBasics } from '@/domain/onboarding/identityBasics';
import { onboardingStateHasFanPassportSelections } from '@/domain/onboarding/onboardingProfileMerge';
import type { OnboardingState } from '@/domain/onboarding/onboardingState';
import { logProfileSync } from '@/services/profile/profileWrites';
import { resumeDelayedAction } from '@/stores/auth/resumePendingAction';
import { fetchProfilePassportFromBackend } from '@/stores/profile/ownProfileSource';

import { saveOnboardingDraftToBackend } from './onboardingProfileSave';
import { useOnboardingStore } from './useOnboardingStore';

const FIRST_SAVED_STEP = 2;

/** If this fails, the next step's save or the final one includes the same answers. */
export function scheduleOnboardingDraftSave(state: OnboardingState, step: number): void {
  if (step < FIRST_SAVED_STEP || !onboardingStateHasFanPassportSelections(state)) return;

  const account = captureAccount();
  saveOnboardingDraftToBackend({ onboardingState: state, mergeWithExistingProfile: true })
    .then(({ ok }) => {
      if (!ok) return;
      logProfileSync('onboarding draft save', {
        step,
        interests: state.selectedInterests.length,
        tribes: state.selectedTribes.length,
        city: state.cityName,
      });
      if (!onboardingStateNeedsBasics(state, account.userId)) return resumeDelayedAction();
    })
    .catch(() => undefined);
}

/** Lets a signed-in member resume on another device. */
export function watchOnboardingProgress(): () => void {
  return useOnboardingStore.subscribe(({ state, onboarded }, previous) => {
    const hasMoved = previous.hydrated && state.currentStep !== previous.state.currentStep;
    if (hasMoved && !onboarded) scheduleOnboardingDraftSave(state, state.currentStep);
  });
}

/**
 * Reads the answers from the backend, because the profile in the store may contain only a name, or only this device's
 * own answers.
 */
export async function resumeOnboardingAnswers(userId: string): Promise<void> {
  const account = captureAccount();
  const stored = await fetchProfilePassportFromBackend(null, userId);
  const { onboarded, adoptProfileAnswers } = useOnboardingStore.getState();
  if (stored.ok && account.isCurrent() && !onboarded) adoptProfileAnswers(stored.data);
}
