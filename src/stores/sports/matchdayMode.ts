import { featureFlags } from '@config/featureFlags';

import { createKeyedQueue } from '@/core/async/queue';
import { invalidateOnModeContextChange } from '@/core/cache/invalidation';
import { captureAccount } from '@/core/session/account';
import { nowIso } from '@/core/time/instants';
import { resolveActiveModesDiscoveryContext } from '@/domain/sports/activeModes';
import { mergeProfileWorldCupTeamPatch } from '@/domain/sports/preferences/profileWorldCupTeams';
import {
  buildWorldCupFieldsInputFromProfile,
  type WorldCupFieldsInput,
} from '@/domain/sports/preferences/teamPreference';
import { isWorldCupEntryPointsEnabled } from '@/domain/sports/worldCup/campaign';
import { saveWorldCupModeToFanPassport } from '@/services/profile/saveProfile';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';

// In order, so that of two quick switches the last one is stored.
const saves = createKeyedQueue();

/** A save that fails is not repeated. The device copy keeps the choice, by its higher revision. */
function saveToBackend(answers: WorldCupFieldsInput): void {
  const account = captureAccount();
  void saves.run(String(account.generation), async () => {
    if (account.isCurrent()) await saveWorldCupModeToFanPassport(answers);
  });
}

/** The mode has no store of its own: its switch lives in the profile and in the onboarding answers. */
export function setPersistedMatchdayEnabled(modeEnabled: boolean): void {
  const { profile, saveProfileLocally } = useProfileStore.getState();
  const onboarding = useOnboardingStore.getState();
  if (!profile) return onboarding.setWorldCupModeEnabled(modeEnabled);

  const worldCupTeams = mergeProfileWorldCupTeamPatch(profile.worldCupTeams, { modeEnabled });
  useProfileStore.setState({
    profile: { ...profile, worldCupTeams, updatedAt: nowIso() },
    hasUnsavedChanges: true,
  });
  const answers = buildWorldCupFieldsInputFromProfile({ worldCupTeams });
  onboarding.applyWorldCupFromFanPassport(
    featureFlags.worldCupProfileSourceOfTruth ? answers : { worldCupModeEnabled: modeEnabled },
  );
  void saveProfileLocally();
  saveToBackend(answers);
}

/** The mode can always be turned off, but on only while the campaign runs. */
export function setWorldCupModeEnabled(modeEnabled: boolean): void {
  if (!modeEnabled || isWorldCupEntryPointsEnabled()) setPersistedMatchdayEnabled(modeEnabled);
}

/** Call after the member's teams change: drops the feeds that were ranked for the old ones. */
export function notifyMatchdayTeamsChanged(): void {
  const { profile } = useProfileStore.getState();
  const { state, onboarded } = useOnboardingStore.getState();
  const completedAt = state.completedAt ?? (onboarded ? 'completed' : undefined);
  const { backendCityKey: cityKey } = resolveActiveModesDiscoveryContext({
    profile,
    onboarding: { ...state, completedAt },
  });

  invalidateOnModeContextChange({ matchdayChanged: true, cityKey });
}
