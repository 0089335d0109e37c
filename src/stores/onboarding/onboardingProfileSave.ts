import { createKeyedQueue } from '@/core/async/queue';
import { type BackendResult, createBackendError, createBackendSuccess } from '@/core/backend/result';
import { isBackendWritesEnabled } from '@/core/backend/writeSwitch';
import {
  captureAccount,
  type CapturedAccount,
  resolveAuthSessionUserIdFromStore,
} from '@/core/session/account';
import { onboardingStateNeedsBasics } from '@/domain/onboarding/identityBasics';
import {
  mergeProfileWithOnboardingFallback,
  onboardingStateHasFanPassportSelections,
} from '@/domain/onboarding/onboardingProfileMerge';
import type { OnboardingState } from '@/domain/onboarding/onboardingState';
import type { Profile } from '@/domain/profile/profile';
import { buildProfileFromOnboardingState } from '@/domain/profile/profileFromOnboarding';
import { fetchRemoteOnboardingStatus } from '@/services/onboarding/remoteOnboardingStatus';
import { logProfileSync } from '@/services/profile/profileWrites';
import { saveProfile } from '@/services/profile/saveProfile';
import { fetchProfilePassportFromBackend } from '@/stores/profile/ownProfileSource';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { useOnboardingStore } from './useOnboardingStore';

type SaveRequest = {
  onboardingState: OnboardingState;
  mergeWithExistingProfile?: boolean;
  /** True when left out. */
  markOnboardingComplete?: boolean;
  /** The answers were given before anyone had signed in, so they only fill what the profile lacks. */
  isGuestDraft?: boolean;
};

type Saved = BackendResult<{ saved: true }>;

const FIRST_SAVED_STEP = 2;

// In order, so that a slow progress save cannot land on top of the final one.
const saves = createKeyedQueue();

const accountChanged = () =>
  createBackendError('AUTH_REQUIRED', 'onboarding_account_changed', {
    sourceStatus: 'fallback',
    recoverable: true,
  });

/** Until onboarding is finished the profile holds only its earlier answers, which the member may have changed since. */
function preferAnswers(stored: Profile, answers: Profile): Profile {
  const merged = mergeProfileWithOnboardingFallback(answers, stored) ?? answers;
  const { displayName, username, location } = merged.fanPassport;
  return {
    ...merged,
    privacy: answers.privacy,
    travelMode: stored.travelMode,
    fanPassport: { ...stored.fanPassport, displayName, username, location },
  };
}

/** Fails when the stored profile cannot be read: saving over it unseen would wipe a returning member's lists. */
async function mergeWithStoredProfile(
  answers: Profile,
  isGuestDraft: boolean,
): Promise<BackendResult<Profile>> {
  const [stored, status] = await Promise.all([
    fetchProfilePassportFromBackend(null, answers.id),
    isGuestDraft ? null : fetchRemoteOnboardingStatus(),
  ]);
  if (!stored.ok) return stored;
  if (status?.profileStatus === 'unavailable')
    return createBackendError('NETWORK_ERROR', 'onboarding_status_unavailable');

  if (stored.data && status?.completed === false)
    return createBackendSuccess(preferAnswers(stored.data, answers));
  return createBackendSuccess(mergeProfileWithOnboardingFallback(stored.data, answers) ?? answers);
}

async function save(request: SaveRequest, userId: string, account: CapturedAccount): Promise<Saved> {
  const { onboardingState, markOnboardingComplete = true, isGuestDraft = false } = request;
  if (!account.isCurrent()) return accountChanged();

  const answers = buildProfileFromOnboardingState(onboardingState, userId);
  const merged = request.mergeWithExistingProfile
    ? await mergeWithStoredProfile(answers, isGuestDraft)
    : createBackendSuccess(answers);
  if (!account.isCurrent()) return accountChanged();
  if (!merged.ok) return merged;

  const result = await saveProfile({
    profile: merged.data,
    expectedUserId: userId,
    onboardingWorldCup: onboardingState,
    allowEmptyFanPassportOverwrite: true,
    markOnboardingComplete,
    onboardingStep: onboardingState.currentStep,
  });
  if (!account.isCurrent()) return accountChanged();

  if (result.ok) await useProfileStore.getState().reloadProfile();
  logProfileSync(
    `onboarding backend save ${result.ok ? 'success' : 'failed'}`,
    result.ok ? {} : { code: result.error.code, message: result.error.message },
  );
  return account.isCurrent() ? result : accountChanged();
}

export async function saveOnboardingProfileToBackend(request: SaveRequest): Promise<Saved> {
  if (!isBackendWritesEnabled()) {
    return createBackendError('WRITES_DISABLED', 'backend_writes_disabled', {
      sourceStatus: 'disabled',
      recoverable: false,
      userMessage: 'Profile sync is not enabled in this build yet.',
    });
  }

  const userId = resolveAuthSessionUserIdFromStore();
  if (!userId)
    return createBackendError('AUTH_REQUIRED', 'auth_user_missing', {
      sourceStatus: 'disabled',
      recoverable: true,
    });

  if (
    request.markOnboardingComplete !== false &&
    onboardingStateNeedsBasics(request.onboardingState, userId)
  ) {
    return createBackendError('VALIDATION_ERROR', 'onboarding_identity_required', {
      sourceStatus: 'fallback',
      recoverable: true,
      userMessage: 'Add your display name and handle before finishing onboarding.',
    });
  }

  const account = captureAccount();
  return saves.run(String(account.generation), () => save(request, userId, account));
}

/** Saves a signed-in member's progress at each step, so that they can resume on any device. */
export function watchOnboardingProgress(): () => void {
  return useOnboardingStore.subscribe(({ state, onboarded }, previous) => {
    const hasMoved = previous.hydrated && state.currentStep !== previous.state.currentStep;
    if (!hasMoved || onboarded || state.currentStep < FIRST_SAVED_STEP) return;
    if (!onboardingStateHasFanPassportSelections(state)) return;

    const request = { onboardingState: state, mergeWithExistingProfile: true, markOnboardingComplete: false };
    saveOnboardingProfileToBackend(request).catch(() => undefined);
  });
}
