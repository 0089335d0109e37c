import { useMemo } from 'react';

import { featureFlags } from '@config/featureFlags';

import { profileHasMatchdaySportsLayer } from '@/domain/sports/matchday';
import { isWorldCupEntryPointsEnabled } from '@/domain/worldCup/tournament/campaign';
import { useOnboardingStore } from '@/stores/onboarding/useOnboardingStore';
import { useProfileStore } from '@/stores/profile/useProfileStore';
import { setPersistedMatchdayEnabled, setWorldCupModeEnabled } from '@/stores/sports/matchdayMode';

import { useCampaignSwitches } from './useCampaignSwitches';
import { useWorldCupTeamPreferences } from './useWorldCupTeamPreferences';

export type WorldCupModeState = ReturnType<typeof useWorldCupMode>;

/** The member's switch applies only during the campaign, and is remembered outside it. */
export function useWorldCupMode() {
  const worldCupTeams = useProfileStore((store) => store.profile?.worldCupTeams);
  const interestClusters = useProfileStore((store) => store.profile?.interestClusters);
  const answers = useOnboardingStore((store) => store.state);
  const teams = useWorldCupTeamPreferences();
  useCampaignSwitches();
  const entryPointsEnabled = isWorldCupEntryPointsEnabled();

  return useMemo(() => {
    const profileDecides = featureFlags.worldCupProfileSourceOfTruth;
    const persistedModeEnabled = profileDecides
      ? (worldCupTeams?.modeEnabled ?? answers.worldCupModeEnabled)
      : answers.worldCupModeEnabled || worldCupTeams?.modeEnabled === true;
    const enabled = entryPointsEnabled && persistedModeEnabled;
    const followsSports =
      teams.allTeams.length > 0 || answers.selectedInterests.some(({ id }) => id === 'sports');
    const hostCityKey = profileDecides ? worldCupTeams?.hostCityKey : answers.worldCupHostCityKey;

    return {
      persistedModeEnabled,
      modeEnabled: enabled,
      enabled,
      eligible: entryPointsEnabled && (enabled || followsSports),
      entryPointsEnabled,
      sportsLayerActive: profileHasMatchdaySportsLayer({ worldCupTeams, interestClusters }),
      primaryTeam: teams.primaryTeam,
      primaryTeamCode: teams.primaryTeam?.code,
      primaryTeamLabel: teams.primaryTeam?.label,
      primaryTeamFlagEmoji: teams.primaryTeam?.flagEmoji,
      followedTeams: teams.followedTeams,
      followedTeamCodes: teams.followedTeams.map((team) => team.code),
      followedTeamLabels: teams.followedTeams.map((team) => team.label),
      clubTeams: teams.clubTeams,
      primaryClubTeamCode: teams.primaryClubTeamCode,
      followedClubTeamCodes: teams.followedClubTeamCodes,
      rankingInput: teams.rankingInput,
      teamPreferenceSource: teams.source,
      worldCupHostCityKey: hostCityKey,
      worldCupHostCityName: profileDecides ? worldCupTeams?.hostCityName : answers.worldCupHostCityName,
      hostCitiesInterested: hostCityKey ? [hostCityKey] : [],
      setWorldCupModeEnabled,
      setPersistedMatchdayEnabled,
    };
  }, [worldCupTeams, interestClusters, answers, teams, entryPointsEnabled]);
}
