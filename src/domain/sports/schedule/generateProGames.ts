/*
 * Builds a repeatable season for one league from its phases, teams and start slots. Each round
 * goes through pairTeams, and the pairings left after the phase's limit get an id, a start and a
 * network. The scores and the network are derived from the id, so the same arguments give the same
 * games. Only games that ended before the cutoff get a score.
 */
import { pickBySeed, stableHash } from '@/core/text/hash';
import { DAY_MS, HOUR_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';
import { isPresent } from '@/core/values/lists';

import { catalogId } from '../catalogs/catalogId';
import type { ProLeagueKey } from '../catalogs/proLeagues';
import { PRO_MARKETS, type ProMarketKey } from '../catalogs/proMarkets';
import { listProTeams, type ProTeam } from '../catalogs/proTeams';
import { PRO_SEASONS, type SeasonPhase } from './proSeasons';

export interface ProGame {
  /** The same as the id of the game's backend row. */
  id: string;
  leagueKey: ProLeagueKey;
  competitionType: SeasonPhase['competitionType'];
  /** The round within its phase, counted from 1. */
  roundNumber: number;
  homeTeamId: string;
  awayTeamId: string;
  startsAt: string;
  status: 'scheduled' | 'final';
  homeScore?: number;
  awayScore?: number;
  venueName: string;
  cityName: string;
  cityKey: ProMarketKey;
  broadcastNetworks: string[];
}

const GAME_LENGTH_MS = 3 * HOUR_MS;

/** Uses the circle method: one seat stays fixed while the others rotate, so that all teams meet. */
function pairTeams(teams: readonly ProTeam[], turn: number): { home: ProTeam; away: ProTeam }[] {
  // With an odd number of teams, one seat is empty, and the team opposite has no game.
  const seats = teams.length + (teams.length % 2);
  // Seat 0 is left out of the rotation. With four teams, seats 0 to 3 hold teams 0, 2, 3, 1 in
  // turn 0 and teams 0, 3, 1, 2 in turn 1.
  const teamAt = (seat: number) => teams[seat === 0 ? 0 : 1 + ((seat + turn) % (seats - 1))];
  return Array.from({ length: seats / 2 }, (_, seat) => {
    const sides = [teamAt(seat), teamAt(seats - 1 - seat)];
    // The fixed team never leaves seat 0, so its home side has to alternate by turn. The other
    // pairs go by seat, which changes as the teams rotate.
    const [home, away] = (seat === 0 ? turn : seat) % 2 === 0 ? sides : sides.reverse();
    return home && away ? { home, away } : null;
  }).filter(isPresent);
}

/**
 * Both ends of the range can occur: for 10 to 38, the remainder is taken of 29. A tie gives the
 * home side one more point, even above the range, so 38 to 38 becomes 39 to 38.
 */
function scoreGame(id: string, [lowest, highest]: readonly [number, number]) {
  const points = (side: string) => lowest + (stableHash(side + id) % (highest - lowest + 1));
  const homeScore = points('home');
  const awayScore = points('away');
  return {
    status: 'final',
    homeScore: homeScore === awayScore ? homeScore + 1 : homeScore,
    awayScore,
  } as const;
}

/** A league's sample season. The fixtures are always the same. */
export function generateProGames(leagueKey: ProLeagueKey, playedUntilMs: number): ProGame[] {
  const season = PRO_SEASONS[leagueKey];
  const teams = listProTeams(leagueKey);
  const rounds = season.phases.flatMap((phase) =>
    Array.from({ length: phase.rounds }, (_, index) => ({ phase, index })),
  );

  // The turn counts on across phases, which continues the rotation and keeps the ids apart. The
  // index restarts with each phase.
  const games = rounds.flatMap(({ phase, index }, turn) =>
    pairTeams(teams, turn)
      .slice(0, phase.gamesPerRound?.[index])
      .map(({ home, away }, position): ProGame => {
        const id = catalogId('game', `${leagueKey}${turn * 100 + position}`);
        // The first day is parsed as midnight UTC, so subtracting the market's offset turns the
        // slot's local hour into UTC. A 16:00 slot at offset -5 starts at 21:00 UTC.
        const [day, hour] = season.slots[position % season.slots.length] ?? season.slots[0];
        const startMs =
          Date.parse(phase.firstDay) +
          (index * season.daysPerRound + day) * DAY_MS +
          (hour - PRO_MARKETS[home.cityKey].utcOffsetHours) * HOUR_MS;
        return {
          id,
          leagueKey,
          competitionType: phase.competitionType,
          roundNumber: index + 1,
          homeTeamId: home.id,
          awayTeamId: away.id,
          startsAt: toIso(startMs),
          venueName: home.venueName,
          cityName: home.cityName,
          cityKey: home.cityKey,
          broadcastNetworks: [pickBySeed(season.broadcastNetworks, id)].filter(isPresent),
          ...(startMs + GAME_LENGTH_MS < playedUntilMs
            ? scoreGame(id, season.scoreRange)
            : { status: 'scheduled' }),
        };
      }),
  );
  // Slots aren't listed in time order, so games come out of a round unsorted.
  return games.sort((a, b) => Date.parse(a.startsAt) - Date.parse(b.startsAt));
}
