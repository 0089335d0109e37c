import { isValidWorldCupTeamCode } from '@/domain/worldCup/tournament/teams';

import { LOCAL_PRO_TEAM_KEY_PREFIX } from './catalogs/localProTeams';

/** Whether a followed team has a page under its code: a national team, or one of the professional leagues. */
export function isTeamPageCode(code: string): boolean {
  return code.startsWith(LOCAL_PRO_TEAM_KEY_PREFIX) || isValidWorldCupTeamCode(code);
}
