import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { getClubTeamByCode } from '@/domain/sports/catalogs/clubTeams';
import type { FanPassportRankingInput } from '@/domain/sports/preferences/resolveTeamPreferences';
import { isNationalTeamSelected } from '@/domain/worldCup/tournament/teamCodes';
import { detectTeamsInEvent } from '@/domain/worldCup/tournament/teamDetection';
import { resolveWorldCupTeam } from '@/domain/worldCup/tournament/teams';

import { eventMatchesClubTeam } from './clubTeamMatching';
import type { FanPassportInterestProfile } from './fanInterestProfile';
import { FAN_PASSPORT_EVENT_BOOST, scoreFanPassportInterestBoost } from './fanMatching';
import type { DiscoveryRankingReason } from './fanReasons';
import { eventToDiscoveryTarget } from './fanTarget';

type Interest = FanPassportInterestProfile | null;
type TeamHit = { reason: DiscoveryRankingReason; boost: number; teamLabel?: string; clubLabel?: string };

export function toClubCode(code: string | null | undefined): string {
  return (code ?? '')
    .trim()
    .toLowerCase()
    .replace(/^club:/, '');
}

function findTeamHit(event: DiscoveryEvent, ranking: FanPassportRankingInput): TeamHit | undefined {
  const detected = detectTeamsInEvent(event);
  const nation = (codes: readonly (string | null)[], reason: DiscoveryRankingReason, boost: number) => {
    const code = codes.find((candidate) => candidate && isNationalTeamSelected(candidate, detected));
    return code ? { reason, boost, teamLabel: resolveWorldCupTeam(code)?.label } : undefined;
  };
  const club = (codes: readonly (string | null)[], reason: DiscoveryRankingReason, boost: number) => {
    const code = codes.map(toClubCode).find((candidate) => eventMatchesClubTeam(event, candidate));
    return code ? { reason, boost, clubLabel: getClubTeamByCode(code)?.label } : undefined;
  };
  return (
    nation([ranking.primaryNationalTeamCode], 'primary_team', FAN_PASSPORT_EVENT_BOOST.primaryNational) ??
    nation(ranking.followedNationalTeamCodes, 'followed_team', FAN_PASSPORT_EVENT_BOOST.followedNational) ??
    club([ranking.primaryClubTeamCode], 'primary_club_team', FAN_PASSPORT_EVENT_BOOST.primaryClub) ??
    club(ranking.followedClubTeamCodes, 'followed_club_team', FAN_PASSPORT_EVENT_BOOST.followedClub)
  );
}

export function scoreFanPassportEventBoost(
  event: DiscoveryEvent,
  ranking: FanPassportRankingInput,
  interest?: Interest,
): number {
  if (interest) return scoreFanPassportInterestBoost(eventToDiscoveryTarget(event), interest);
  return findTeamHit(event, ranking)?.boost ?? FAN_PASSPORT_EVENT_BOOST.nearby;
}
