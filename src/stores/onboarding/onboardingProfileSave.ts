import { createKeyedQueue } from '@/core/async/queue';
import { type BackendResult, createBackendError, createBackendSuccess } from '@/core/backend/result';
import { isBackendWritesEnabled } from '@/core/backend/writeSwitch';
import {
  captureAccount,
  type CapturedAccount,
  resolveAuthSessionUserIdFromStore,
} from '@/core/session/account';
import { onboardingStateNeedsBasics } from '@/domain/onboarding/identityBasics';
import { mergeProfileWithOnboardingFallback } from '@/domain/onboarding/onboardingProfileMerge';
import type { OnboardingState } from '@/domain/onboarding/onboardingState';
import { buildProfileEdit, withAnswersFromProfile } from '@/domain/onboarding/resumedAnswers';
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
  /** Defaults to true. */
  markOnboardingComplete?: boolean;
  /** The answers were given before signing in, so they only fill empty fields of the profile. */
  isGuestDraft?: boolean;
  /** Skip this save if a later one is already waiting, so that the final save doesn't wait for every step. */
  isProgress?: boolean;
};

type Saved = BackendResult<{ saved: true }>;

// Save in order, so that a slow progress save can't overwrite the final one.
const saves = createKeyedQueue();
let newestSave = 0;

const accountChanged = () =>
  createBackendError('AUTH_REQUIRED', 'onboarding_account_changed', {
    sourceStatus: 'fallback',
    recoverable: true,
  });

type Merged = { profile: Profile; before: Profile | null };

/**
 * Fails if the stored profile can't be read. Saving anyway would delete answers that a returning member gave earlier.
 */
async function mergeWithStoredProfile(request: SaveRequest, userId: string): Promise<BackendResult<Merged>> {
  const { onboardingState, mergeWithExistingProfile, isGuestDraft } = request;
  const answers = buildProfileFromOnboardingState(onboardingState, userId);
  if (!mergeWithExistingProfile) return createBackendSuccess({ profile: answers, before: null });

  const [stored, status] = await Promise.all([
    fetchProfilePassportFromBackend(null, userId),
    isGuestDraft ? null : fetchRemoteOnboardingStatus(),
  ]);
  if (!stored.ok) return stored;
  if (status?.profileStatus === 'unavailable')
    return createBackendError('NETWORK_ERROR', 'onboarding_status_unavailable');

  // Apply the answers that changed since this device last read or saved them, even if onboarding was finished on
  // another device.
  const isEdit = status?.completed === false || (status?.completed && onboardingState.storedAnswers);
  return createBackendSuccess(
    stored.data && isEdit
      ? buildProfileEdit(withAnswersFromProfile(onboardingState, stored.data), userId)
      : {
          profile: mergeProfileWithOnboardingFallback(stored.data, answers) ?? answers,
          before: stored.data,
        },
  );
}

const countTastes = (profile: Profile | null) => ({
  interests: profile?.interestClusters.length ?? 0,
  tribes: profile?.tribes.length ?? 0,
});

async function save(
  request: SaveRequest,
  turn: number,
  userId: string,
  account: CapturedAccount,
): Promise<Saved> {
  const { onboardingState, markOnboardingComplete = true } = request;
  if (!account.isCurrent()) return accountChanged();
  if (request.isProgress && turn !== newestSave)
    return createBackendError('VALIDATION_ERROR', 'onboarding_progress_superseded');

  const merged = await mergeWithStoredProfile(request, userId);
  if (!account.isCurrent()) return accountChanged();
  if (!merged.ok) return merged;

  const { profile, before } = merged.data;
  logProfileSync('onboarding backend save', {
    ...countTastes(profile),
    city: profile.fanPassport.location.city,
  });
  const result = await saveProfile({
    profile,
    before,
    expectedUserId: userId,
    markOnboardingComplete,
    onboardingStep: onboardingState.currentStep,
  });
  if (!account.isCurrent()) return accountChanged();
  if (!result.ok) {
    logProfileSync('onboarding backend save failed', {
      code: result.error.code,
      message: result.error.message,
    });
    return result;
  }

  if (!request.isGuestDraft) useOnboardingStore.getState().rememberSavedAnswers(onboardingState);
  await useProfileStore.getState().reloadProfile();
  if (!account.isCurrent()) return accountChanged();
  logProfileSync('onboarding backend save success', countTastes(useProfileStore.getState().profile));
  return result;
}

export async function saveOnboardingProfileToBackend(request: SaveRequest): Promise<Saved> {
  if (!isBackendWritesEnabled()) {
    return createBackendError('WRITES_DISABLED', 'backend_writes_disabled', {
      sourceStatus: 'disabled',
      recoverable: false,
      userMessage: 'outcomes.profileSyncDisabled',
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
      userMessage: 'outcomes.onboardingIdentityRequired',
    });
  }

  const account = captureAccount();
  const turn = ++newestSave;
  return saves.run(String(account.generation), () => save(request, turn, userId, account));
}

export function saveOnboardingDraftToBackend(
  request: Pick<SaveRequest, 'onboardingState' | 'mergeWithExistingProfile'>,
): Promise<Saved> {
  return saveOnboardingProfileToBackend({ ...request, markOnboardingComplete: false, isProgress: true });
}
