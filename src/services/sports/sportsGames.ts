import { isMissingColumnError } from '@/core/backend/databaseErrors';
import { beginRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { trimToEmpty } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { currentTime } from '@/core/time/clock';
import { DAY_MS } from '@/core/time/durations';
import { parseInstant, toIso } from '@/core/time/instants';
import { isPresent } from '@/core/values/lists';
import { isDiscoveryFetchError } from '@/domain/discovery/fetchResult';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { lifecycleInputFromDiscoveryEvent, resolveEventLifecycle } from '@/domain/events/time/eventLifecycle';
import { isSportsGameId } from '@/domain/sports/games/matchRoute';
import {
  type SportsGameDetail,
  type SportsGameDetailRow,
  toSportsGameDetail,
} from '@/domain/sports/games/sportsGame';
import { fetchPublicWatchEventsByIdsForDiscovery } from '@/services/discovery/events/eventsByIds';

const FEATURE = 'sports_game';
const MAX_LINKS = 40;
const YEAR_MS = 365 * DAY_MS;
const FALLBACK = { sourceStatus: 'fallback', recoverable: true } as const;

const GAME_COLUMNS =
  'id, league_key, status, starts_at, start_time_tbd, home_score, away_score, competition_type, week, round, venue_name, broadcast_networks, last_synced_at, home_team:sports_teams!home_team_id(id, name, abbreviation), away_team:sports_teams!away_team_id(id, name, abbreviation), venue:sports_venues(name, city_name), league:sports_leagues(name)';
/** If the backend lacks these columns, the game is shown without them. */
const LIVE_COLUMNS = 'live_status_detail, live_updated_at';

export async function fetchSportsGameDetail(gameId: string): Promise<BackendResult<SportsGameDetail | null>> {
  if (!isSportsGameId(gameId)) return createBackendSuccess(null);
  const operation = beginRead({ feature: FEATURE, action: 'fetch_detail' });
  if (!operation.ok) return operation;

  const { client, fail } = operation.data;
  const read = (columns: string) =>
    client
      .from('sports_games')
      .select<string, SportsGameDetailRow>(columns)
      .eq('id', gameId.trim())
      .maybeSingle();
  let { data, error } = await read(`${GAME_COLUMNS}, ${LIVE_COLUMNS}`);
  if (isMissingColumnError(error)) ({ data, error } = await read(GAME_COLUMNS));
  if (error) return fail.fromDatabase(error, { ...FALLBACK, unreachable: 'sports_game_read_failed' });
  return createBackendSuccess(data && toSportsGameDetail(data));
}

export async function fetchSportsGamesOfTeam(
  teamId: string,
  now = currentTime(),
): Promise<BackendResult<SportsGameDetail[]>> {
  if (!isUuid(teamId)) return createBackendSuccess([]);
  const operation = beginRead({ feature: FEATURE, action: 'fetch_of_team' });
  if (!operation.ok) return operation;

  const { client, fail } = operation.data;
  const { data, error } = await client
    .from('sports_games')
    .select<string, SportsGameDetailRow>(GAME_COLUMNS)
    .or(`home_team_id.eq.${teamId},away_team_id.eq.${teamId}`)
    .gte('starts_at', toIso(now - YEAR_MS))
    .lt('starts_at', toIso(now + YEAR_MS))
    .order('starts_at');
  if (error) return fail.fromDatabase(error, { ...FALLBACK, unreachable: 'sports_team_games_read_failed' });
  return createBackendSuccess(data.map(toSportsGameDetail).filter(isPresent));
}

export async function resolveSportsGameIdForFixture(fixture: {
  leagueKey: string;
  kickoffIso: string;
  homeAbbreviation: string;
  awayAbbreviation: string;
}): Promise<BackendResult<string | null>> {
  const operation = beginRead({ feature: FEATURE, action: 'resolve_fixture' });
  if (!operation.ok) return operation;
  const kickoff = parseInstant(fixture.kickoffIso);
  if (kickoff === null) return createBackendSuccess(null);

  const { client, fail } = operation.data;
  const toCode = (abbreviation: unknown) => trimToEmpty(abbreviation).toUpperCase();
  const { data, error } = await client
    .from('sports_games')
    .select(
      'id, home_team:sports_teams!home_team_id(abbreviation), away_team:sports_teams!away_team_id(abbreviation)',
    )
    .eq('league_key', fixture.leagueKey)
    .eq('starts_at', toIso(kickoff));
  if (error)
    return fail.fromDatabase(error, { ...FALLBACK, unreachable: 'sports_game_fixture_resolve_failed' });

  const [game, ...others] = data.filter(
    (row) =>
      toCode(row.home_team?.abbreviation) === toCode(fixture.homeAbbreviation) &&
      toCode(row.away_team?.abbreviation) === toCode(fixture.awayAbbreviation),
  );
  return createBackendSuccess(game && others.length === 0 ? game.id : null);
}

export async function fetchLinkedWatchPartiesForSportsGame(
  gameId: string,
): Promise<BackendResult<DiscoveryEvent[]>> {
  if (!isSportsGameId(gameId)) return createBackendSuccess([]);
  const operation = beginRead({ feature: FEATURE, action: 'fetch_watch_parties' });
  if (!operation.ok) return operation;

  const { client, fail } = operation.data;
  const { data, error } = await client
    .from('sports_game_activity_links')
    .select('activity_id')
    .match({ sports_game_id: gameId.trim(), activity_type: 'watch_event' })
    .limit(MAX_LINKS);
  if (error) return fail.fromDatabase(error, { ...FALLBACK, unreachable: 'sports_game_parties_read_failed' });
  if (data.length === 0) return createBackendSuccess([]);

  const eventIds = data.map((link) => link.activity_id);
  const { events, sourceStatus, debugReason } = await fetchPublicWatchEventsByIdsForDiscovery({ eventIds });
  if (events.length === 0 && isDiscoveryFetchError(sourceStatus, debugReason))
    return fail.withCode('NETWORK_ERROR', 'sports_game_parties_read_failed');
  // A postponed event no longer takes place at the time of the game.
  const isPostponed = (event: DiscoveryEvent) =>
    resolveEventLifecycle(lifecycleInputFromDiscoveryEvent(event)) === 'postponed';
  return createBackendSuccess(events.filter((event) => !isPostponed(event)));
}
