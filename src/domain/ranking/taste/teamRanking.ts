/*
 * Scores an event by the closest link to a fan's teams. A given interest profile takes over the
 * scoring entirely. Otherwise the teams named by the event are compared with the ranking input,
 * nations before clubs and primary before followed.
 */
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { FanPassportRankingInput } from '@/domain/sports/preferences/resolveTeamPreferences';
import { isNationalTeamSelected } from '@/domain/worldCup/tournament/teamCodes';
import { detectTeamsInEvent } from '@/domain/worldCup/tournament/teamDetection';

import { eventMatchesClubTeam } from './clubTeamMatching';
import type { FanPassportInterestProfile } from './fanInterestProfile';
import { FAN_PASSPORT_EVENT_BOOST, scoreFanPassportInterestBoost } from './fanMatching';
import { eventToDiscoveryTarget } from './fanTarget';

type Interest = FanPassportInterestProfile | null;

/**
 * Trims and lower-cases before removing the prefix, so " Club:ABC " becomes "abc". A missing code
 * becomes an empty string.
 */
export function toClubCode(code: string | null | undefined): string {
  return (code ?? '')
    .trim()
    .toLowerCase()
    .replace(/^club:/, '');
}

export function scoreFanPassportEventBoost(
  event: DiscoveryEvent,
  ranking: FanPassportRankingInput,
  interest?: Interest,
): number {
  if (interest) return scoreFanPassportInterestBoost(eventToDiscoveryTarget(event), interest);

  // Detection runs once, and its result serves every nation check below.
  const detected = detectTeamsInEvent(event);
  const namesNation = (code: string | null) => code !== null && isNationalTeamSelected(code, detected);
  const namesClub = (code: string | null) => eventMatchesClubTeam(event, toClubCode(code));
  // The first hit returns, so boosts don't add up: an event with both the primary nation and the
  // primary club gets just the nation's boost.
  if (namesNation(ranking.primaryNationalTeamCode)) return FAN_PASSPORT_EVENT_BOOST.primaryNational;
  if (ranking.followedNationalTeamCodes.some(namesNation)) return FAN_PASSPORT_EVENT_BOOST.followedNational;
  if (namesClub(ranking.primaryClubTeamCode)) return FAN_PASSPORT_EVENT_BOOST.primaryClub;
  if (ranking.followedClubTeamCodes.some(namesClub)) return FAN_PASSPORT_EVENT_BOOST.followedClub;
  // An event without a matching team still gets this boost.
  return FAN_PASSPORT_EVENT_BOOST.nearby;
}
