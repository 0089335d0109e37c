import { useEffect, useMemo } from 'react';

import { resolveFanPassportInterestProfile } from '@/domain/ranking/taste/fanInterestProfile';
import { getUserTeamPreferences, toWorldCupTeamPreferenceInput } from '@/domain/worldCup/teamPreferences';
import { useUserFollows } from '@/hooks/social/useUserFollows';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';

export function useWorldCupPreferences() {
  const profile = useProfileStore((store) => store.profile);
  const onboarding = useOnboardingStore((store) => store.state);
  const { follows, ensureHydrated } = useUserFollows();
  useEffect(() => {
    void ensureHydrated();
  }, [ensureHydrated]);

  return useMemo(() => {
    const teams = getUserTeamPreferences({ profile, follows, onboarding });
    const interests = resolveFanPassportInterestProfile({ profile, onboarding });
    return { teams, preferences: toWorldCupTeamPreferenceInput(teams, interests) };
  }, [profile, follows, onboarding]);
}
