import { isBackendWritesEnabled } from '@/core/backend/writeSwitch';
import { captureAccount, resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import { nowIso } from '@/core/time/instants';
import {
  mergeProfileWithOnboardingFallback,
  onboardingStateHasFanPassportSelections,
} from '@/domain/onboarding/onboardingProfileMerge';
import { buildProfileFromOnboardingState } from '@/domain/profile/profileFromOnboarding';
import { logProfileSync } from '@/services/profile/profileWrites';
import { saveProfile } from '@/services/profile/saveProfile';
import { fetchProfilePassportFromBackend } from '@/stores/profile/ownProfileSource';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { useOnboardingStore } from './useOnboardingStore';

/** Fills the gaps of the member's profile with this device's onboarding answers. */
export async function applyOnboardingToProfile(): Promise<void> {
  const account = captureAccount();
  const userId = resolveAuthSessionUserIdFromStore();
  const { state } = useOnboardingStore.getState();
  if (!userId || !onboardingStateHasFanPassportSelections(state)) return;

  // Only a profile that the backend has just handed over may be saved back over itself.
  const stored = await fetchProfilePassportFromBackend(null, userId);
  if (!stored.ok || !account.isCurrent()) return;

  const profile = mergeProfileWithOnboardingFallback(
    stored.data,
    buildProfileFromOnboardingState(state, userId),
  );
  if (!profile) return;

  useProfileStore.setState({ profile: { ...profile, updatedAt: nowIso() }, hasUnsavedChanges: true });
  await useProfileStore.getState().saveProfileLocally();
  if (!account.isCurrent() || !isBackendWritesEnabled()) return;

  const result = await saveProfile({
    profile,
    expectedUserId: userId,
    onboardingWorldCup: state,
    allowEmptyFanPassportOverwrite: true,
  });
  if (!account.isCurrent()) return;

  if (result.ok) await useProfileStore.getState().reloadProfile();
  else logProfileSync('save failed', { code: result.error.code, message: result.error.message });
}
