/*
 * Keeps team records in one canonical form and decides which record or value wins. Normalising
 * brings national teams and their alert settings to the same codes and removes doubles; a patch
 * ends with that step, so it cannot bring an alias back in. The revision, which a patch normally
 * raises, decides between a local and an incoming record.
 */
import { uniqueBy } from '@/core/values/lists';
import { canonicalNationalTeamCode } from '@/domain/worldCup/tournament/teamCodes';
import { getWorldCupTeamByCode } from '@/domain/worldCup/tournament/teams';

import { getClubTeamByCode, type ClubTeam } from '../catalogs/clubTeams';
import { WORLD_CUP_CLUB_TEAM_PREFIX, type TeamAlertSettingsMap } from './teamAlerts';
import {
  listPrimaryFirst,
  type ProfileWorldCupTeams,
  type TeamPreference,
  type TeamSelections,
} from './teamPreference';
import type { WorldCupWatchPreferences } from './watchPreferences';

/**
 * Lets a patch name single watch preferences, where a plain Partial would ask for the whole
 * object.
 */
export interface ProfileWorldCupTeamPatch extends Partial<Omit<ProfileWorldCupTeams, 'preferences'>> {
  preferences?: Partial<WorldCupWatchPreferences>;
}

export function clubTeamToPreference({ code, label, league, country }: ClubTeam): TeamPreference {
  return { code, label, league, country };
}

export function resolveStoredClubTeamPreference(code: string): TeamPreference | undefined {
  const club = getClubTeamByCode(code);
  return club && clubTeamToPreference(club);
}

/**
 * Returns a copy, so that setting a field on the preference does not change the catalogue entry.
 */
export function resolveStoredNationalTeamPreference(code: string): TeamPreference | undefined {
  const team = getWorldCupTeamByCode(canonicalNationalTeamCode(code));
  return team && { ...team };
}

/**
 * A catalogue entry replaces the whole team, label included. A team that is not in the catalogue
 * keeps its fields and only gets the canonical code.
 */
export function resolveCanonicalNationalTeamPreference(team: TeamPreference): TeamPreference {
  return (
    resolveStoredNationalTeamPreference(team.code) ?? { ...team, code: canonicalNationalTeamCode(team.code) }
  );
}

export function normalizeProfileWorldCupTeams(record: ProfileWorldCupTeams): ProfileWorldCupTeams {
  const primaryTeam = record.primaryTeam && resolveCanonicalNationalTeamPreference(record.primaryTeam);
  // Codes are made canonical before they are compared; otherwise 'ENG' and 'GB-ENG' would count as
  // two teams.
  const followedTeams = uniqueBy(
    record.followedTeams.map(resolveCanonicalNationalTeamPreference),
    (team) => team.code,
  ).filter(({ code }) => code && code !== primaryTeam?.code);
  const teamAlertSettings = record.teamAlertSettings && canonicalizeAlertKeys(record.teamAlertSettings);
  return { ...record, primaryTeam, followedTeams, teamAlertSettings };
}

/** Settings under the canonical code replace those under an alias. */
function canonicalizeAlertKeys(stored: TeamAlertSettingsMap): TeamAlertSettingsMap {
  const settings: TeamAlertSettingsMap = {};
  for (const [key, value] of Object.entries(stored)) {
    const canonical = key.startsWith(WORLD_CUP_CLUB_TEAM_PREFIX) ? key : canonicalNationalTeamCode(key);
    // Looks under the canonical code first, so the order of the keys does not matter. If only
    // aliases are stored, the first one wins.
    settings[canonical] ??= stored[canonical] ?? value;
  }
  return settings;
}

/**
 * If the patch sets the primary team, the primary club, the host city or the sport preferences to `undefined`, they are
 * removed. Other teams and settings keep their value, even if the patch sets them to `undefined`.
 */
export function mergeProfileWorldCupTeamPatch(
  base: ProfileWorldCupTeams,
  patch: ProfileWorldCupTeamPatch,
): ProfileWorldCupTeams {
  // The spread of the patch may write undefined over a value, so the lines after it restore the
  // fields that must stay. Alert settings merge by team. Without a revision of its own, the patch
  // adds one to the base, where a missing revision counts as 0.
  return normalizeProfileWorldCupTeams({
    ...base,
    ...patch,
    modeEnabled: patch.modeEnabled ?? base.modeEnabled,
    followedTeams: patch.followedTeams ?? base.followedTeams,
    clubTeams: patch.clubTeams ?? base.clubTeams,
    preferences: { ...base.preferences, ...patch.preferences },
    teamAlertSettings: patch.teamAlertSettings
      ? { ...base.teamAlertSettings, ...patch.teamAlertSettings }
      : base.teamAlertSettings,
    revision: patch.revision ?? (base.revision ?? 0) + 1,
  });
}

/**
 * Returns one of the two records whole, never a mix. With equal revisions the incoming one wins.
 */
export function retainLocalWorldCupTeamsAuthority(
  incoming: ProfileWorldCupTeams,
  local: ProfileWorldCupTeams | null | undefined,
): ProfileWorldCupTeams {
  return local && (local.revision ?? 0) > (incoming.revision ?? 0) ? local : incoming;
}

export function hasFootballTeamSelections(teams: Partial<TeamSelections>): boolean {
  return Boolean(
    teams.primaryTeam?.code ||
    teams.followedTeams?.length ||
    teams.primaryClubTeam?.code ||
    teams.clubTeams?.length,
  );
}

export function profileWorldCupTeamsHasSelections(record: ProfileWorldCupTeams): boolean {
  return hasFootballTeamSelections(record);
}

/**
 * Lists national teams only, without those that have an empty code.
 */
export function listProfileWorldCupTeamPreferences(teams: TeamSelections): TeamPreference[] {
  return listPrimaryFirst(teams.primaryTeam, teams.followedTeams).filter((team) => team.code);
}
