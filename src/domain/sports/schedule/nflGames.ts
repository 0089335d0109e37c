/*
 * Turns the generated NFL season into games keyed by team abbreviation, once, when the module
 * loads. The cutoff of 0 leaves every game unplayed, which is why the status can be the single
 * value "scheduled".
 */
import { HOUR_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';

import { PRO_MARKETS } from '../catalogs/proMarkets';
import { getProTeamById } from '../catalogs/proTeams';
import { generateProGames, type ProGame } from './generateProGames';

export interface NflGame {
  id: string;
  kind: 'team_match';
  status: 'scheduled';
  /** The calendar day in the home market. */
  date: string;
  /**
   * The instant of the kickoff, whose UTC day can be later than `date`.
   */
  kickoffIso: string;
  /** A team code from `NFL_2026_TEAMS`. */
  homeTeam: string;
  awayTeam: string;
  venueName: string;
  cityName: string;
  cityKey: string;
  hostCityKey: string;
}

function toNflGame(game: ProGame): NflGame {
  const homeTeam = getProTeamById(game.homeTeamId)?.abbreviation ?? '';
  const awayTeam = getProTeamById(game.awayTeamId)?.abbreviation ?? '';
  // Shifts the instant so that its UTC digits show home market time. At offset -5,
  // 2026-09-13T00:00Z becomes 19:00 on 2026-09-12, and that day is kept.
  const localTime = Date.parse(game.startsAt) + PRO_MARKETS[game.cityKey].utcOffsetHours * HOUR_MS;
  // Round numbers restart in each phase, so the id needs the competition type too.
  return {
    id: `nfl2026-${game.competitionType}-${game.roundNumber}-${awayTeam}-${homeTeam}`.toLowerCase(),
    kind: 'team_match',
    status: 'scheduled',
    date: toIso(localTime).slice(0, 10),
    kickoffIso: game.startsAt,
    homeTeam,
    awayTeam,
    venueName: game.venueName,
    cityName: game.cityName,
    cityKey: game.cityKey,
    hostCityKey: game.cityKey,
  };
}

/** Sorted by kickoff. */
export const NFL_2026_GAMES: readonly NflGame[] = generateProGames('nfl', 0).map(toNflGame);

/**
 * Ids are lowercase and compared exactly.
 */
export function getNfl2026GameById(id: string): NflGame | undefined {
  return NFL_2026_GAMES.find((game) => game.id === id);
}
