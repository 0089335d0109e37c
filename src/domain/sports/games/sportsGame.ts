import type { Tables } from '@/core/backend/database.generated';
import { trimToEmpty, trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { MINUTE_MS } from '@/core/time/durations';
import { parseInstant } from '@/core/time/instants';
import { readArray, readOneOf } from '@/core/values/read';

const SPORTS_GAME_STATUSES = ['scheduled', 'live', 'final', 'postponed', 'cancelled'] as const;

export interface SportsGameTeam {
  id: string;
  name: string;
  abbreviation: string | null;
}

export interface SportsGameDetail {
  id: string;
  leagueKey: string;
  leagueName: string | null;
  status: (typeof SPORTS_GAME_STATUSES)[number];
  startsAt: string | null;
  startTimeTbd: boolean;
  home: SportsGameTeam;
  away: SportsGameTeam;
  /** Both scores are null unless the game is live or final. */
  homeScore: number | null;
  awayScore: number | null;
  statusDetail: string | null;
  liveUpdatedAt: string | null;
  lastSyncedAt: string | null;
  venueName: string | null;
  cityName: string | null;
  broadcastNetworks: string[];
  stageLabel: string | null;
}

export type SportsGameStatusDescription =
  | { kind: 'live'; detail: string | null; stale: boolean; updatedAt: string | null }
  | { kind: 'final'; detail: string | null }
  | { kind: 'postponed' | 'cancelled' }
  | ScheduledGameDescription;

interface ScheduledGameDescription {
  kind: 'scheduled';
  startsAt: string | null;
  startTimeTbd: boolean;
  /** The start has passed, but the game's status is still "scheduled". */
  staleSchedule: boolean;
  /** Shown instead of the time. Null if the time itself is shown. */
  note: 'timeTbd' | 'awaitingResult' | null;
}

export const SPORTS_GAME_STALE_AFTER_MS = 5 * MINUTE_MS;

/** A joined row may also be returned as a list. */
type Joined<Row> = Row | Row[] | null | undefined;
type TeamRow = Partial<Pick<Tables<'sports_teams'>, 'id' | 'name' | 'abbreviation'>>;
type GameRow = Tables<'sports_games'>;

export type SportsGameDetailRow = Pick<GameRow, 'id' | 'league_key' | 'status' | 'starts_at'> &
  Partial<Omit<GameRow, 'id' | 'league_key' | 'status' | 'starts_at'>> & {
    home_team?: Joined<TeamRow>;
    away_team?: Joined<TeamRow>;
    venue?: Joined<{ name?: string | null; city_name?: string | null }>;
    league?: Joined<{ name?: string | null }>;
  };

function firstJoined<Row>(joined: Joined<Row>): Row | null {
  return (Array.isArray(joined) ? joined[0] : joined) ?? null;
}

function toTeam(joined: Joined<TeamRow>): SportsGameTeam | null {
  const row = firstJoined(joined);
  const name = trimToEmpty(row?.name);
  return name ? { id: row?.id ?? '', name, abbreviation: row?.abbreviation ?? null } : null;
}

function resolveStageLabel({ round, competition_type: type, week }: SportsGameDetailRow): string | null {
  if (trimToNull(round)) return trimToNull(round);
  if (!week) return null;
  if (type === 'preseason') return `Preseason ${week}`;
  return type === 'regular' ? `Week ${week}` : null;
}

export function toSportsGameDetail(row: SportsGameDetailRow): SportsGameDetail | null {
  const status = readOneOf(row.status.toLowerCase(), SPORTS_GAME_STATUSES);
  const home = toTeam(row.home_team);
  const away = toTeam(row.away_team);
  if (!isUuid(row.id) || !status || !home || !away) return null;

  const venue = firstJoined(row.venue);
  const hasScore = status === 'live' || status === 'final';
  return {
    id: row.id,
    leagueKey: row.league_key,
    leagueName: trimToNull(firstJoined(row.league)?.name),
    status,
    startsAt: row.starts_at,
    startTimeTbd: row.start_time_tbd === true,
    home,
    away,
    homeScore: hasScore ? (row.home_score ?? null) : null,
    awayScore: hasScore ? (row.away_score ?? null) : null,
    statusDetail: trimToNull(row.live_status_detail),
    liveUpdatedAt: row.live_updated_at ?? null,
    lastSyncedAt: row.last_synced_at ?? null,
    venueName: trimToNull(venue?.name) ?? trimToNull(row.venue_name),
    cityName: trimToNull(venue?.city_name),
    broadcastNetworks: readArray(row.broadcast_networks).filter(
      (network): network is string => trimToNull(network) !== null,
    ),
    stageLabel: resolveStageLabel(row),
  };
}

export function describeScheduledGame(
  { startsAt, startTimeTbd }: Pick<SportsGameDetail, 'startsAt' | 'startTimeTbd'>,
  nowMs: number,
): ScheduledGameDescription {
  const start = parseInstant(startsAt);
  const staleSchedule = nowMs > (start ?? Infinity);
  const note = startTimeTbd || start === null ? 'timeTbd' : staleSchedule ? 'awaitingResult' : null;
  return { kind: 'scheduled', startsAt, startTimeTbd, staleSchedule, note };
}

export function describeSportsGameStatus(game: SportsGameDetail, nowMs: number): SportsGameStatusDescription {
  const { status, statusDetail: detail } = game;
  if (status === 'live') {
    const updatedAt = game.liveUpdatedAt ?? game.lastSyncedAt;
    const updatedMs = parseInstant(updatedAt);
    const stale = updatedMs === null || nowMs - updatedMs > SPORTS_GAME_STALE_AFTER_MS;
    return { kind: status, detail, stale, updatedAt };
  }
  if (status === 'final') return { kind: status, detail };
  return status === 'scheduled' ? describeScheduledGame(game, nowMs) : { kind: status };
}

export function sportsGameAbbreviation({ abbreviation, name }: SportsGameTeam): string {
  return (trimToNull(abbreviation) ?? name.slice(0, 3)).toUpperCase();
}

export function shouldRefreshSportsGame({ status, startsAt }: SportsGameDetail, nowMs: number): boolean {
  if (status === 'live') return true;
  return status === 'scheduled' && nowMs >= (parseInstant(startsAt) ?? Infinity) - 30 * MINUTE_MS;
}
