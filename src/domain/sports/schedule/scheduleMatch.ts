/*
 * Brings NFL games, World Cup matches and two kinds of backend rows into the one shape that
 * schedules work with. Bundled sources always convert, while a backend row gives null if it lacks
 * an id, a team name or a readable kickoff. Rows of `sports_games` are first reshaped into match
 * rows, so both kinds share the same checks and status mapping.
 */
import type { Tables } from '@/core/backend/database.generated';
import { trimToEmpty, trimToLowerCase } from '@/core/text/trim';
import { getCalendarDayKey } from '@/core/time/calendarDays';
import { getDateTimeFormat } from '@/core/time/formatters';
import { parseInstant } from '@/core/time/instants';
import { isKeyOf } from '@/core/values/read';
import { WORLD_CUP_2026_CONFIG } from '@/domain/worldCup/tournament/campaign';
import type { WorldCupMatch } from '@/domain/worldCup/tournament/matches';
import { worldCupMatchIdOfRow } from '@/domain/worldCup/tournament/matchIds';

import { getNfl2026Team } from '../catalogs/proTeams';
import { NFL_2026_ID } from '../majorEvents/leagueSeasons';
import type { NflGame } from './nflGames';

/** A "bracket_placeholder" is a fixture whose teams or status aren't known yet. */
type ScheduleMatchStatus = 'scheduled' | 'live' | 'final' | 'postponed' | 'cancelled' | 'bracket_placeholder';

export interface ScheduleMatch {
  id: string;
  matchupLabel: string;
  /**
   * A calendar day such as 2026-10-01. For NFL games it is the day in the home market.
   */
  date: string;
  dateLabel: string;
  /**
   * A display name rather than a code, because teams without ids are matched against its words.
   */
  homeTeam: string;
  awayTeam: string;
  /**
   * If absent, only `date` decides when the match is sorted and whether it is still ahead.
   */
  kickoffAt?: string;
  status: ScheduleMatchStatus;
  campaignId: string | null;
  venueCity?: string;
  hostCityKey?: string;
  /** This field and the two below are set only for rows of `sports_games`. */
  homeTeamId?: string;
  awayTeamId?: string;
  startTimeTbd?: boolean;
}

/**
 * The optional columns are those that a reshaped `sports_games` row can't supply.
 */
type MatchRow = Pick<Tables<'matches'>, 'id' | 'team1_name' | 'team2_name' | 'kickoff_at'> & {
  status: string | null;
} & Partial<Pick<Tables<'matches'>, 'city_name' | 'city_key' | 'source_name' | 'match_number'>>;

type SportsGameRow = Pick<
  Tables<'sports_games'>,
  'id' | 'starts_at' | 'status' | 'start_time_tbd' | 'home_team_id' | 'away_team_id'
> & {
  /**
   * Null if no team was joined, in which case the row is skipped.
   */
  home_team: { name: string } | null;
  away_team: { name: string } | null;
};

/**
 * Keys must be lowercase, since a row's status is lowercased before the lookup. A status that
 * isn't listed becomes "bracket_placeholder".
 */
const ROW_STATUSES = {
  live: 'live',
  in_progress: 'live',
  final: 'final',
  finished: 'final',
  postponed: 'postponed',
  cancelled: 'cancelled',
  canceled: 'cancelled',
  scheduled: 'scheduled',
  upcoming: 'scheduled',
  pre_game: 'scheduled',
} as const;

function formatShortDate(instant: number): string {
  return getDateTimeFormat(undefined, { weekday: 'short', month: 'short', day: 'numeric' }).format(instant);
}

/**
 * The away team comes first in this label, while labels of backend rows start with the home team.
 * An unknown team code is shown as it is.
 */
export function nflGameToScheduleMatch(game: NflGame): ScheduleMatch {
  const homeTeam = getNfl2026Team(game.homeTeam)?.label ?? game.homeTeam;
  const awayTeam = getNfl2026Team(game.awayTeam)?.label ?? game.awayTeam;
  const kickoff = parseInstant(game.kickoffIso);
  return {
    id: game.id,
    matchupLabel: `${awayTeam} vs. ${homeTeam}`,
    date: game.date,
    dateLabel: kickoff === null ? game.date : formatShortDate(kickoff),
    homeTeam,
    awayTeam,
    kickoffAt: game.kickoffIso,
    status: 'scheduled',
    campaignId: NFL_2026_ID,
    venueCity: game.cityName,
    hostCityKey: game.cityKey,
  };
}

/**
 * Fields are picked by name, so nothing else of the tournament match is carried over, and
 * `kickoffIso` becomes `kickoffAt`.
 */
export function worldCupMatchToScheduleMatch(
  match: WorldCupMatch,
  campaignId = WORLD_CUP_2026_CONFIG.id,
): ScheduleMatch {
  const { id, matchupLabel, date, dateLabel, homeTeam, awayTeam, venueCity, hostCityKey, status } = match;
  return {
    id,
    matchupLabel,
    date,
    dateLabel,
    homeTeam,
    awayTeam,
    kickoffAt: match.kickoffIso,
    venueCity,
    hostCityKey,
    status,
    campaignId,
  };
}

export function backendMatchRowToScheduleMatch(row: MatchRow): ScheduleMatch | null {
  const homeTeam = trimToEmpty(row.team1_name);
  const awayTeam = trimToEmpty(row.team2_name);
  const kickoff = parseInstant(row.kickoff_at);
  if (!row.id.trim() || !homeTeam || !awayTeam || !row.kickoff_at || kickoff === null) return null;

  // " IN_PROGRESS " becomes "in_progress" and so maps to "live". A null status finds no key.
  const status = trimToLowerCase(row.status);
  // A row that corresponds to a World Cup match takes that match's id, and other rows keep their
  // own.
  return {
    id: worldCupMatchIdOfRow(row) ?? row.id,
    matchupLabel: `${homeTeam} vs. ${awayTeam}`,
    date: getCalendarDayKey(kickoff),
    dateLabel: formatShortDate(kickoff),
    homeTeam,
    awayTeam,
    kickoffAt: row.kickoff_at,
    status: isKeyOf(ROW_STATUSES, status) ? ROW_STATUSES[status] : 'bracket_placeholder',
    campaignId: row.source_name?.includes('worldcup') ? WORLD_CUP_2026_CONFIG.id : null,
    venueCity: row.city_name ?? undefined,
    hostCityKey: row.city_key ?? undefined,
  };
}

/**
 * No source name is passed on, so `campaignId` is null here. The team ids are added after the
 * conversion and let matchInvolvesAnyTeam compare by id instead of by name.
 */
export function sportsGameToScheduleMatch(row: SportsGameRow): ScheduleMatch | null {
  const match = backendMatchRowToScheduleMatch({
    id: row.id,
    team1_name: row.home_team?.name ?? null,
    team2_name: row.away_team?.name ?? null,
    kickoff_at: row.starts_at,
    status: row.status,
  });
  return (
    match && {
      ...match,
      homeTeamId: row.home_team_id,
      awayTeamId: row.away_team_id,
      startTimeTbd: row.start_time_tbd,
    }
  );
}
