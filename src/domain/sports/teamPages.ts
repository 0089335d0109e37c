import { isValidWorldCupTeamCode } from '@/domain/worldCup/tournament/teams';

import { LOCAL_PRO_TEAM_KEY_PREFIX } from './catalogs/localProTeams';

/** Whether a followed team has its own page. National teams and teams of the professional leagues do. */
export function isTeamPageCode(code: string): boolean {
  return code.startsWith(LOCAL_PRO_TEAM_KEY_PREFIX) || isValidWorldCupTeamCode(code);
}
