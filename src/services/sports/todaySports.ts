import { getSupabaseSafe, type BackendClient } from '@/core/backend/client';
import { trimToEmpty } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { startOfDay } from '@/core/time/calendarDays';
import { currentTime } from '@/core/time/clock';
import { type Instant, toIso } from '@/core/time/instants';
import { uniqueBy } from '@/core/values/lists';
import { PRO_LEAGUE_KEYS } from '@/domain/sports/catalogs/proLeagues';
import {
  listGeneratedTodaySportsEvents,
  sortTodaySportsEvents,
  todayLocalBounds,
  todaySportsLocalCityKeys,
  toFavoriteTeamIdSet,
  toTodaySportsEvent,
  type TodayGameFields,
  type TodaySportsEvent,
} from '@/domain/sports/schedule/todaySports';

export interface TodaySportsResult {
  games: TodaySportsEvent[];
  /**
   * "partial" means that one of the two reads failed. "bundled" means that the backend couldn't be read, so these are
   * the app's built-in games. "unavailable" means that the app has no built-in games for the day either.
   */
  source: 'backend' | 'partial' | 'bundled' | 'unavailable';
}

const MAX_ROWS = 80;

function buildFocusFilter(cityKey: string | null | undefined, favoriteIds: ReadonlySet<string>): string {
  const teamIds = [...favoriteIds].filter(isUuid);
  const wanted = {
    city_key: todaySportsLocalCityKeys(cityKey),
    home_team_id: teamIds,
    away_team_id: teamIds,
  };
  return Object.entries(wanted)
    .filter(([, values]) => values.length > 0)
    .map(([column, values]) => `${column}.in.(${values.join(',')})`)
    .join(',');
}

async function readTodayGames(
  client: BackendClient,
  now: Instant,
  filter?: string,
): Promise<TodayGameFields[] | null> {
  const today = todayLocalBounds(now);
  const yesterday = toIso(startOfDay(now, undefined, -1));
  const query = client
    .from('sports_games')
    .select(
      'id, league_key, home_team_id, away_team_id, starts_at, start_time_tbd, status, city_key, home_team:sports_teams!home_team_id(name), away_team:sports_teams!away_team_id(name), venue:sports_venues(name, city_name, city_key)',
    )
    .in('league_key', PRO_LEAGUE_KEYS)
    // A game that runs past midnight stays in today's list until it is over.
    .or(`starts_at.gte.${today.startsAt},and(status.eq.live,starts_at.gte.${yesterday})`)
    .lt('starts_at', today.endsAt);
  const { data } = await (filter ? query.or(filter) : query).order('starts_at').limit(MAX_ROWS);
  if (!Array.isArray(data)) return null;

  return data.map((row) => ({
    id: row.id,
    leagueKey: row.league_key,
    homeTeamId: row.home_team_id,
    awayTeamId: row.away_team_id,
    homeTeam: trimToEmpty(row.home_team?.name),
    awayTeam: trimToEmpty(row.away_team?.name),
    startsAt: row.starts_at,
    startTimeTbd: row.start_time_tbd,
    status: row.status,
    venueName: row.venue?.name,
    cityName: row.venue?.city_name ?? undefined,
    cityKey: row.city_key ?? row.venue?.city_key ?? undefined,
  }));
}

function bundledResult(
  favoriteTeamIds: readonly string[],
  now: Instant,
  cityKey?: string | null,
): TodaySportsResult {
  const games = listGeneratedTodaySportsEvents(favoriteTeamIds, now, cityKey);
  return { games, source: games.length > 0 ? 'bundled' : 'unavailable' };
}

export async function fetchTodaySportsEvents(
  favoriteTeamIds: readonly string[],
  now: Instant = currentTime(),
  cityKey?: string | null,
): Promise<TodaySportsResult> {
  const client = getSupabaseSafe();
  if (!client) return bundledResult(favoriteTeamIds, now, cityKey);

  // On a busy day, the first read may reach its row limit. The second read makes sure that local and favourite games
  // are included.
  const favoriteIds = toFavoriteTeamIdSet(favoriteTeamIds);
  const focusFilter = buildFocusFilter(cityKey, favoriteIds);
  const reads = await Promise.all([
    readTodayGames(client, now),
    ...(focusFilter ? [readTodayGames(client, now, focusFilter)] : []),
  ]);
  if (reads.every((read) => read === null)) return bundledResult(favoriteTeamIds, now, cityKey);

  const games = uniqueBy(
    reads.flatMap((read) => read ?? []),
    (game) => game.id,
  ).flatMap((game) => toTodaySportsEvent(game, favoriteIds) ?? []);
  return {
    games: sortTodaySportsEvents(games, cityKey),
    source: reads.includes(null) ? 'partial' : 'backend',
  };
}
