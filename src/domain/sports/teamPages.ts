/*
 * Tells whether a code has a team page, judging local pro teams by prefix alone.
 */
import { isValidWorldCupTeamCode } from '@/domain/worldCup/tournament/teams';

import { LOCAL_PRO_TEAM_KEY_PREFIX } from './catalogs/localProTeams';

export function isTeamPageCode(code: string): boolean {
  return code.startsWith(LOCAL_PRO_TEAM_KEY_PREFIX) || isValidWorldCupTeamCode(code);
}
