/*
 * Switches the member's World Cup mode on or off across two stores. With a loaded profile, the
 * change is merged into its World Cup teams, mirrored in the onboarding store at once and then
 * saved in the background. Without a profile, only the onboarding store is set.
 */
import { featureFlags } from '@config/featureFlags';
import { PROFILE_SAVE_FAILED_LABEL } from '@i18n/copy/profileStatus';
import { t } from '@i18n/i18n';

import { captureAccount } from '@/core/session/account';
import { mergeProfileWorldCupTeamPatch } from '@/domain/sports/preferences/profileWorldCupTeams';
import {
  buildWorldCupFieldsInputFromProfile,
  type ProfileWorldCupTeams,
} from '@/domain/sports/preferences/teamPreference';
import { isWorldCupEntryPointsEnabled } from '@/domain/worldCup/tournament/campaign';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { saveProfileDraft } from '@/stores/profile/saveProfileDraft';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { showToast } from '@/stores/shell/useAppToastStore';

/**
 * While the feature flag is off, only the mode switch is passed on, and the rest of the profile's
 * World Cup answers stay out of the onboarding store.
 */
function mirrorInOnboarding(worldCupTeams: ProfileWorldCupTeams): void {
  const answers = buildWorldCupFieldsInputFromProfile({ worldCupTeams });
  useOnboardingStore
    .getState()
    .applyWorldCupFromFanPassport(
      featureFlags.worldCupProfileSourceOfTruth
        ? answers
        : { worldCupModeEnabled: worldCupTeams.modeEnabled },
    );
}

async function saveWorldCupModeToFanPassport(worldCupTeams: ProfileWorldCupTeams): Promise<void> {
  const account = captureAccount();
  const { ok, message } = await saveProfileDraft({ worldCupTeams }, 'matchdayMode');
  // A failure that arrives after an account change is dropped, as the stores and the toast would
  // then concern another member.
  if (ok || !account.isCurrent()) return;

  // Read the profile again, since it may have changed during the save, and undo the early
  // mirroring with what it holds now.
  const { profile } = useProfileStore.getState();
  if (profile) mirrorInOnboarding(profile.worldCupTeams);
  showToast(message ?? t(PROFILE_SAVE_FAILED_LABEL));
}

export function setPersistedMatchdayEnabled(modeEnabled: boolean): void {
  const { profile } = useProfileStore.getState();
  if (!profile) return useOnboardingStore.getState().setWorldCupModeEnabled(modeEnabled);

  const worldCupTeams = mergeProfileWorldCupTeamPatch(profile.worldCupTeams, { modeEnabled });
  mirrorInOnboarding(worldCupTeams);
  void saveWorldCupModeToFanPassport(worldCupTeams);
}

export function setWorldCupModeEnabled(modeEnabled: boolean): void {
  // Switching off works even while the entry points are disabled, so that nobody is stuck in the
  // mode.
  if (!modeEnabled || isWorldCupEntryPointsEnabled()) setPersistedMatchdayEnabled(modeEnabled);
}
