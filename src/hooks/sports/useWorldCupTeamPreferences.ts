import { useMemo } from 'react';

import { featureFlags } from '@config/featureFlags';

import {
  resolveProfileTeamPreferences,
  type ProfileTeamPreferences,
} from '@/domain/sports/preferences/resolveTeamPreferences';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';

export function useWorldCupTeamPreferences(): ProfileTeamPreferences {
  const worldCupTeams = useProfileStore((store) => store.profile?.worldCupTeams);
  const onboarding = useOnboardingStore((store) =>
    featureFlags.worldCupProfileSourceOfTruth ? null : store.state,
  );
  return useMemo(
    () => resolveProfileTeamPreferences({ profile: { worldCupTeams }, onboarding }),
    [worldCupTeams, onboarding],
  );
}
