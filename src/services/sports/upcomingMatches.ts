import { getSupabaseSafe, type BackendClient } from '@/core/backend/client';
import { anyColumnContains } from '@/core/backend/filters';
import { createBackendError, createBackendSuccess, type BackendResult } from '@/core/backend/result';
import { currentTime } from '@/core/time/clock';
import { toIso, type Instant } from '@/core/time/instants';
import { chunk, isPresent, unique, uniqueBy } from '@/core/values/lists';
import type { NamedTeam } from '@/domain/sports/catalogs/proTeams';
import {
  bundledNflScheduleMatches,
  canonicalMatchdayTeamId,
  SCHEDULE_LOOK_BACK_MS,
  sortMatchesByStart,
} from '@/domain/sports/schedule/nextUp';
import {
  backendMatchRowToScheduleMatch,
  sportsGameToScheduleMatch,
  type ScheduleMatch,
} from '@/domain/sports/schedule/scheduleMatch';

const MAX_ROWS = 40;
const LABELS_PER_READ = 8;
const MIN_LABEL_LENGTH = 2;

interface ScheduleRead {
  matches: ScheduleMatch[];
  /** False if a query failed, or if a row or a team had to be left out. */
  isComplete: boolean;
  cause?: unknown;
}

const NOTHING_TO_READ: ScheduleRead = { matches: [], isComplete: true };

function toScheduleRead<Row>(
  { data, error }: { data: Row[] | null; error: unknown },
  convert: (row: Row) => ScheduleMatch | null,
  invalidResponse: string,
): ScheduleRead {
  if (!Array.isArray(data))
    return { matches: [], isComplete: false, cause: error ?? new Error(invalidResponse) };
  const matches = data.map(convert).filter(isPresent);
  return { matches, isComplete: matches.length === data.length };
}

function joinReads(reads: ScheduleRead[]): ScheduleRead {
  return {
    matches: uniqueBy(
      reads.flatMap((read) => read.matches),
      (match) => match.id,
    ),
    isComplete: reads.every((read) => read.isComplete),
    cause: reads.findLast((read) => read.cause)?.cause,
  };
}

async function readGamesByTeamId(
  client: BackendClient,
  teamIds: string[],
  since: string,
): Promise<ScheduleRead> {
  const response = await client
    .from('sports_games')
    .select(
      'id, starts_at, status, start_time_tbd, home_team_id, away_team_id, home_team:sports_teams!home_team_id(name), away_team:sports_teams!away_team_id(name)',
    )
    .gte('starts_at', since)
    .or(`home_team_id.in.(${teamIds.join(',')}),away_team_id.in.(${teamIds.join(',')})`)
    .order('starts_at')
    .limit(MAX_ROWS);
  return toScheduleRead(response, sportsGameToScheduleMatch, 'matchday_invalid_canonical_response');
}

function buildTeamNameFilters(labels: string[]): string[] {
  return chunk(unique(labels), LABELS_PER_READ).map((group) =>
    group.map((label) => anyColumnContains(['team1_name', 'team2_name'], label)).join(','),
  );
}

async function readMatchesByTeamName(
  client: BackendClient,
  teams: readonly NamedTeam[],
  since: string,
): Promise<ScheduleRead> {
  const labels = teams.map((team) => team.label.trim()).filter((label) => label.length >= MIN_LABEL_LENGTH);
  const reads: ScheduleRead[] = [{ matches: [], isComplete: labels.length === teams.length }];
  for (const filter of buildTeamNameFilters(labels)) {
    const response = await client
      .from('matches')
      .select(
        'id, team1_name, team2_name, kickoff_at, city_name, city_key, status, source_name, match_number',
      )
      .gte('kickoff_at', since)
      .or(filter)
      .order('kickoff_at')
      .limit(MAX_ROWS);
    reads.push(toScheduleRead(response, backendMatchRowToScheduleMatch, 'matchday_invalid_legacy_response'));
  }
  return joinReads(reads);
}

/** If the source status isn't "backend", matches may be missing. */
export async function fetchUpcomingMatchesForTeams(
  teams: readonly NamedTeam[],
  now: Instant = currentTime(),
): Promise<BackendResult<ScheduleMatch[]>> {
  if (teams.length === 0) return createBackendSuccess([], 'fallback');
  const client = getSupabaseSafe();
  if (!client) {
    const bundled = bundledNflScheduleMatches(teams, now);
    return createBackendSuccess(bundled, bundled.length > 0 ? 'fallback' : 'disabled');
  }

  const since = toIso(Number(now) - SCHEDULE_LOOK_BACK_MS);
  const teamIds = unique(teams.map(canonicalMatchdayTeamId).filter(isPresent));
  const byId = teamIds.length > 0 ? await readGamesByTeamId(client, teamIds, since) : NOTHING_TO_READ;
  const remaining = byId.isComplete ? teams.filter((team) => !canonicalMatchdayTeamId(team)) : teams;
  const { matches, isComplete, cause } = joinReads([
    byId,
    await readMatchesByTeamName(client, remaining, since),
  ]);
  if (isComplete || matches.length > 0) {
    return createBackendSuccess(sortMatchesByStart(matches), isComplete ? 'backend' : 'fallback');
  }

  // If the lookup by id succeeded and found no games, the bundled games would contradict it.
  const leagueGamesAreKnown = teamIds.length > 0 && byId.isComplete;
  const bundled = leagueGamesAreKnown ? [] : bundledNflScheduleMatches(teams, now);
  if (bundled.length > 0) return createBackendSuccess(bundled, 'fallback');
  return createBackendError('SUPABASE_ERROR', 'matchday_schedule_read_failed', {
    sourceStatus: 'fallback',
    cause,
  });
}
