import type { SportPreferences } from './sportPreferences';
import type { TeamAlertSettingsMap } from './teamAlerts';
import { DEFAULT_WORLD_CUP_WATCH_PREFERENCES, type WorldCupWatchPreferences } from './watchPreferences';

/** A chosen team. National teams have a flag and a group. Clubs have a league and a country. */
export interface TeamPreference {
  code: string;
  label: string;
  flagEmoji?: string;
  group?: string;
  confederation?: string;
  logoKey?: string;
  league?: string;
  country?: string;
}

export interface TeamSelections {
  primaryTeam?: TeamPreference;
  followedTeams: TeamPreference[];
  primaryClubTeam?: TeamPreference;
  clubTeams?: TeamPreference[];
}

export interface ProfileWorldCupTeams extends TeamSelections {
  modeEnabled: boolean;
  hostCityKey?: string;
  hostCityName?: string;
  preferences: WorldCupWatchPreferences;
  teamAlertSettings?: TeamAlertSettingsMap;
  sportPreferences?: SportPreferences;
  /** Increases with every edit, so that an older copy from the backend can't undo the edit. */
  revision?: number;
}

/** Has the format of the onboarding state. */
export interface WorldCupFieldsInput {
  worldCupModeEnabled?: boolean;
  primaryTeam?: TeamPreference | null;
  followedTeams?: readonly TeamPreference[];
  worldCupHostCityKey?: string | null;
  worldCupHostCityName?: string | null;
  worldCupPreferences?: Partial<WorldCupWatchPreferences>;
}

export const EMPTY_PROFILE_WORLD_CUP_TEAMS: Readonly<ProfileWorldCupTeams> = {
  modeEnabled: false,
  followedTeams: [],
  clubTeams: [],
  preferences: DEFAULT_WORLD_CUP_WATCH_PREFERENCES,
};

export function buildWorldCupFieldsInputFromProfile({
  worldCupTeams,
}: {
  worldCupTeams: ProfileWorldCupTeams;
}) {
  return {
    worldCupModeEnabled: worldCupTeams.modeEnabled,
    primaryTeam: worldCupTeams.primaryTeam,
    followedTeams: worldCupTeams.followedTeams,
    worldCupHostCityKey: worldCupTeams.hostCityKey,
    worldCupHostCityName: worldCupTeams.hostCityName,
    worldCupPreferences: worldCupTeams.preferences,
  } satisfies WorldCupFieldsInput;
}

export function listPrimaryFirst(
  primary: TeamPreference | null | undefined,
  followed: readonly TeamPreference[] = [],
): TeamPreference[] {
  return primary ? [primary, ...followed] : [...followed];
}
