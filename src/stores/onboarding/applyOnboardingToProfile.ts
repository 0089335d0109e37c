import { isBackendWritesEnabled } from '@/core/backend/writeSwitch';
import { captureAccount, resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import {
  backendFanPassportLooksEmpty,
  mergeProfileWithOnboardingFallback,
  onboardingStateHasFanPassportSelections,
} from '@/domain/onboarding/onboardingProfileMerge';
import { buildProfileFromOnboardingState } from '@/domain/profile/profileFromOnboarding';
import { logProfileSync } from '@/services/profile/profileWrites';
import { saveProfile } from '@/services/profile/saveProfile';
import { fetchProfilePassportFromBackend } from '@/stores/profile/ownProfileSource';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { useOnboardingStore } from './useOnboardingStore';

export async function applyOnboardingToProfile(): Promise<void> {
  const account = captureAccount();
  const userId = resolveAuthSessionUserIdFromStore();
  const { state } = useOnboardingStore.getState();
  if (!userId || !isBackendWritesEnabled() || !onboardingStateHasFanPassportSelections(state)) return;

  const stored = await fetchProfilePassportFromBackend(null, userId);
  if (!stored.ok || !account.isCurrent() || !backendFanPassportLooksEmpty(stored.data)) return;

  const profile = mergeProfileWithOnboardingFallback(
    stored.data,
    buildProfileFromOnboardingState(state, userId),
  );
  if (!profile) return;
  const result = await saveProfile({ profile, before: stored.data, expectedUserId: userId });
  if (!account.isCurrent()) return;

  if (result.ok) await useProfileStore.getState().reloadProfile();
  else logProfileSync('save failed', { code: result.error.code, message: result.error.message });
}
