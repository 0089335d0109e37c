import type { Instant } from '@/core/time/instants';

import { selectedSportsInterestIds, SPORTS_INTEREST_IDS } from './preferences/sportInterests';
import type { TeamAlertSettingsMap } from './preferences/teamAlerts';
import {
  EMPTY_PROFILE_WORLD_CUP_TEAMS,
  type ProfileWorldCupTeams,
  type TeamPreference,
} from './preferences/teamPreference';
import type { WorldCupWatchPreferences } from './preferences/watchPreferences';
import { isWorldCupEntryPointsEnabled } from './worldCup/campaign';

export interface MatchdayPreferences {
  /** The member's switch, whether or not the campaign is on. */
  matchdayEnabled: boolean;
  worldCup2026Active: boolean;
  matchdayActive: boolean;
  sportsLayerActive: boolean;
  primaryNationalTeam?: TeamPreference;
  followedNationalTeams: TeamPreference[];
  primaryClubTeam?: TeamPreference;
  followedClubTeams: TeamPreference[];
  alertSettings?: TeamAlertSettingsMap;
  watchPreferences: WorldCupWatchPreferences;
  hostCityKey?: string;
  hostCityName?: string;
}

interface SportsProfile {
  worldCupTeams?: ProfileWorldCupTeams | null;
  interestClusters?: readonly { id: string }[];
}

export function resolveMatchdayActive({
  modeEnabled,
  now,
}: {
  modeEnabled: boolean | undefined;
  now?: Instant;
}): boolean {
  return modeEnabled === true && isWorldCupEntryPointsEnabled(now);
}

export function resolveMatchdaySportsLayerActive(selections: {
  hasSelectedTeams: boolean;
  hasSelectedSports: boolean;
  hasSportFavorites: boolean;
}): boolean {
  return selections.hasSelectedTeams || selections.hasSelectedSports || selections.hasSportFavorites;
}

/** Whether the member has any sports selection at all. Unlike the mode, this outlives the campaign. */
export function profileHasMatchdaySportsLayer({
  worldCupTeams,
  interestClusters = [],
}: SportsProfile): boolean {
  const { primaryTeam, followedTeams, primaryClubTeam, clubTeams, sportPreferences } =
    worldCupTeams ?? EMPTY_PROFILE_WORLD_CUP_TEAMS;
  return resolveMatchdaySportsLayerActive({
    hasSelectedTeams: [primaryTeam, followedTeams, primaryClubTeam, clubTeams]
      .flat()
      .some((team) => team?.code.trim()),
    hasSelectedSports: selectedSportsInterestIds(interestClusters).length > 0,
    hasSportFavorites: SPORTS_INTEREST_IDS.some((sportId) => sportPreferences?.[sportId]?.favoriteIds.length),
  });
}

export function matchdayPreferencesFromProfile(
  profile: SportsProfile | null | undefined,
  now?: Instant,
): MatchdayPreferences {
  const record = profile?.worldCupTeams ?? EMPTY_PROFILE_WORLD_CUP_TEAMS;
  return {
    matchdayEnabled: record.modeEnabled,
    worldCup2026Active: isWorldCupEntryPointsEnabled(now),
    matchdayActive: resolveMatchdayActive({ modeEnabled: record.modeEnabled, now }),
    sportsLayerActive: profileHasMatchdaySportsLayer(profile ?? {}),
    primaryNationalTeam: record.primaryTeam,
    followedNationalTeams: record.followedTeams,
    primaryClubTeam: record.primaryClubTeam,
    followedClubTeams: record.clubTeams ?? [],
    alertSettings: record.teamAlertSettings,
    watchPreferences: record.preferences,
    hostCityKey: record.hostCityKey,
    hostCityName: record.hostCityName,
  };
}
