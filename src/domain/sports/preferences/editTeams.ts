/*
 * Edits national or club teams as one list with the primary team in front. An edit reads that list
 * with listTeams, changes it and hands it to withTeams, which returns a new record.
 */
import { nationalTeamCodesMatch } from '@/domain/worldCup/tournament/teamCodes';

import type { TeamScope } from './teamAlerts';
import { listPrimaryFirst, type ProfileWorldCupTeams, type TeamPreference } from './teamPreference';

export function listTeams(teams: ProfileWorldCupTeams, scope: TeamScope): TeamPreference[] {
  return scope === 'national'
    ? listPrimaryFirst(teams.primaryTeam, teams.followedTeams)
    : listPrimaryFirst(teams.primaryClubTeam, teams.clubTeams);
}

/**
 * The first team becomes the primary one. An empty list leaves no primary team and no others. The
 * teams of the other scope are kept.
 */
function withTeams(
  teams: ProfileWorldCupTeams,
  scope: TeamScope,
  [primary, ...others]: TeamPreference[],
): ProfileWorldCupTeams {
  return scope === 'national'
    ? { ...teams, primaryTeam: primary, followedTeams: others }
    : { ...teams, primaryClubTeam: primary, clubTeams: others };
}

const isTeam = (scope: TeamScope, code: string) => (team: TeamPreference) =>
  scope === 'national' ? nationalTeamCodesMatch(team.code, code) : team.code === code;

/**
 * Adds at the end, so the team becomes primary only if the list was empty.
 */
export function addTeam(teams: ProfileWorldCupTeams, scope: TeamScope, team: TeamPreference) {
  return withTeams(teams, scope, [...listTeams(teams, scope), team]);
}

/** Keeps the team's alert settings, in case the member adds it again. */
export function removeTeam(teams: ProfileWorldCupTeams, scope: TeamScope, code: string) {
  const isRemoved = isTeam(scope, code);
  return withTeams(
    teams,
    scope,
    listTeams(teams, scope).filter((team) => !isRemoved(team)),
  );
}

/**
 * Removes the team first, so that it is not listed twice.
 */
export function makeTeamPrimary(teams: ProfileWorldCupTeams, scope: TeamScope, team: TeamPreference) {
  return withTeams(teams, scope, [team, ...listTeams(removeTeam(teams, scope, team.code), scope)]);
}
