/*
 * Settles which team choices count for a member and lays them out as lists, codes and ranking
 * input. chooseTeams takes the stored profile if it has any team and otherwise builds a record
 * from the onboarding answers. The lists and codes come from that record, while the mode is read
 * from the stored profile first, whichever source the teams have.
 */
import {
  listProfileWorldCupTeamPreferences,
  profileWorldCupTeamsHasSelections,
} from './profileWorldCupTeams';
import type { SportPreferences } from './sportPreferences';
import type { TeamAlertSettingsMap } from './teamAlerts';
import {
  EMPTY_PROFILE_WORLD_CUP_TEAMS,
  listPrimaryFirst,
  type ProfileWorldCupTeams,
  type TeamPreference,
  type WorldCupFieldsInput,
} from './teamPreference';

export type TeamPreferenceSource = 'profile' | 'onboarding' | 'none';

export interface FanPassportRankingInput {
  primaryNationalTeamCode: string | null;
  followedNationalTeamCodes: string[];
  primaryClubTeamCode: string | null;
  followedClubTeamCodes: string[];
  teamAlertSettings?: TeamAlertSettingsMap;
  sportPreferences?: SportPreferences;
  globalMatchAlertsEnabled: boolean;
  source: TeamPreferenceSource;
}

export interface ProfileTeamPreferences {
  primaryTeam?: TeamPreference;
  followedTeams: TeamPreference[];
  primaryClubTeam?: TeamPreference;
  /**
   * The clubs as the record lists them, whereas `clubTeams` puts the primary club in front.
   */
  followedClubTeams: TeamPreference[];
  nationalTeams: TeamPreference[];
  clubTeams: TeamPreference[];
  allTeams: TeamPreference[];
  modeEnabled: boolean;
  source: TeamPreferenceSource;
  primaryClubTeamCode?: string;
  followedClubTeamCodes: string[];
  teamAlertSettings?: TeamAlertSettingsMap;
  rankingInput: FanPassportRankingInput;
}

interface TeamPreferenceSources {
  profile?: { worldCupTeams?: ProfileWorldCupTeams } | null;
  onboarding?: WorldCupFieldsInput | null;
}

function codesOf(teams: readonly TeamPreference[] = []): string[] {
  return teams.map((team) => team.code).filter(Boolean);
}

/**
 * Also works without a record: the codes are then null or empty, and match alerts count as
 * enabled.
 */
export function resolveFanPassportRankingInput(
  record: ProfileWorldCupTeams | null | undefined,
  source: TeamPreferenceSource,
): FanPassportRankingInput {
  return {
    primaryNationalTeamCode: record?.primaryTeam?.code ?? null,
    followedNationalTeamCodes: codesOf(record?.followedTeams),
    primaryClubTeamCode: record?.primaryClubTeam?.code ?? null,
    followedClubTeamCodes: codesOf(record?.clubTeams),
    teamAlertSettings: record?.teamAlertSettings,
    sportPreferences: record?.sportPreferences,
    globalMatchAlertsEnabled: record?.preferences.matchAlertsAndUpdates ?? true,
    source,
  };
}

/**
 * The choice is all or nothing: one team in the profile is enough to leave out all the teams from
 * onboarding.
 */
function chooseTeams({ profile, onboarding }: TeamPreferenceSources): {
  teams: ProfileWorldCupTeams;
  source: TeamPreferenceSource;
} {
  const stored = profile?.worldCupTeams;
  if (stored && profileWorldCupTeamsHasSelections(stored)) return { teams: stored, source: 'profile' };

  // Starts from the empty record, so onboarding brings no clubs. The followed teams are copied
  // into a new array, which keeps the answers' own list apart from the result.
  const teams = {
    ...EMPTY_PROFILE_WORLD_CUP_TEAMS,
    primaryTeam: onboarding?.primaryTeam ?? undefined,
    followedTeams: [...(onboarding?.followedTeams ?? [])],
  };
  return { teams, source: profileWorldCupTeamsHasSelections(teams) ? 'onboarding' : 'none' };
}

export function resolveProfileTeamPreferences(sources: TeamPreferenceSources): ProfileTeamPreferences {
  const { teams, source } = chooseTeams(sources);
  // Read apart from the chosen teams, because a profile without teams may still hold a mode, alert
  // settings and sport preferences. The mode from onboarding counts only if the profile has none.
  const stored = sources.profile?.worldCupTeams;
  const nationalTeams = listProfileWorldCupTeamPreferences(teams);
  const clubTeams = listPrimaryFirst(teams.primaryClubTeam, teams.clubTeams);

  return {
    primaryTeam: teams.primaryTeam,
    followedTeams: teams.followedTeams,
    primaryClubTeam: teams.primaryClubTeam,
    followedClubTeams: teams.clubTeams ?? [],
    nationalTeams,
    clubTeams,
    allTeams: [...nationalTeams, ...clubTeams],
    modeEnabled: stored?.modeEnabled ?? sources.onboarding?.worldCupModeEnabled ?? false,
    source,
    primaryClubTeamCode: teams.primaryClubTeam?.code,
    followedClubTeamCodes: codesOf(teams.clubTeams),
    teamAlertSettings: stored?.teamAlertSettings,
    // The sport preferences also count for a member without any team.
    rankingInput: {
      ...resolveFanPassportRankingInput(teams, source),
      sportPreferences: stored?.sportPreferences,
    },
  };
}
