import { DAY_MS, HOUR_MS, WEEK_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';
import { uniqueBy } from '@/core/values/lists';
import { catalogId } from '@/domain/sports/catalogs/catalogId';
import { PRO_LEAGUE_KEYS, PRO_LEAGUES, type ProLeagueKey } from '@/domain/sports/catalogs/proLeagues';
import { GENERATED_LOCAL_PRO_TEAMS } from '@/domain/sports/catalogs/proTeams';
import {
  BASKETBALL_2026_MAJOR_EVENT,
  HOCKEY_2026_MAJOR_EVENT,
  NFL_2026_MAJOR_EVENT,
} from '@/domain/sports/majorEvents/leagueSeasons';
import { generateProGames, type ProGame } from '@/domain/sports/schedule/generateProGames';
import { PRO_SEASONS } from '@/domain/sports/schedule/proSeasons';
import { worldCupMatches2026 } from '@/domain/worldCup/tournament/matches';
import { WORLD_CUP_MATCH_SOURCE } from '@/domain/worldCup/tournament/matchIds';
import { resolveTeamCodeForLabel, worldCupTeamMetadata2026 } from '@/domain/worldCup/tournament/teams';

import type { SampleContext, SampleStep } from './runner/sampleContext';
import { sampleId } from './runner/sampleIds';

const CONFEDERATION_REGIONS: Record<string, string> = {
  AFC: 'Asia',
  CAF: 'Africa',
  CONCACAF: 'North and Central America',
  CONMEBOL: 'South America',
  OFC: 'Oceania',
  UEFA: 'Europe',
};

const venueId = (name: string) => sampleId(`sports-venue:${name}`);

function nationalTeamId(label: string): string | null {
  const code = resolveTeamCodeForLabel(label);
  return code && catalogId('nationalTeam', code);
}

/** Whether staff have switched the tournament on, regardless of its dates. */
export async function isWorldCupRevived({ sql }: SampleContext): Promise<boolean> {
  const flags = await sql(
    `select from app_feature_flags where key = 'world_cup_2026_force_active' and enabled`,
  );
  return flags.length > 0;
}

/** How far the matches of a revived tournament are moved, so that they are in the future. */
async function resolveWorldCupDelay(context: SampleContext): Promise<number> {
  const sinceStartMs = context.now.getTime() - Date.parse(worldCupMatches2026[0]?.kickoffIso ?? '');
  return sinceStartMs > 0 && (await isWorldCupRevived(context))
    ? (Math.floor(sinceStartMs / DAY_MS) + 2) * DAY_MS
    : 0;
}

async function loadWorldCup(context: SampleContext): Promise<void> {
  const { upsert } = context;
  const delayMs = await resolveWorldCupDelay(context);
  await upsert(
    'teams',
    worldCupTeamMetadata2026.map((team, index) => ({
      id: catalogId('nationalTeam', team.code),
      code: team.code,
      name: team.label,
      display_name: team.label,
      flag_emoji: team.flagEmoji,
      confederation: team.confederation,
      region: CONFEDERATION_REGIONS[team.confederation],
      is_world_cup_team: true,
      sort_order: index,
    })),
    { refresh: 'all' },
  );
  await upsert(
    'matches',
    worldCupMatches2026.map((match, index) => ({
      id: catalogId('match', String(index + 1)),
      source_name: WORLD_CUP_MATCH_SOURCE,
      match_number: index + 1,
      round_name: match.stage,
      team_a_id: nationalTeamId(match.homeTeam),
      team_b_id: nationalTeamId(match.awayTeam),
      team1_name: match.homeTeam,
      team2_name: match.awayTeam,
      kickoff_at: toIso(Date.parse(match.kickoffIso) + delayMs),
      city_key: match.hostCityKey,
      city_name: match.venueCity,
      status: match.status,
    })),
    { refresh: 'all' },
  );
}

type SampleGame = Omit<ProGame, 'status'> & {
  status: ProGame['status'] | 'live' | 'postponed';
  startTimeTbd?: boolean;
};

const ENCORE_LEAGUES = ['nfl', 'nba', 'nhl'] as const;
const ENCORE_WEEKS = 4;

/**
 * The real seasons end on fixed dates. When only the playoffs are left, this repeats the last weeks before them, with
 * new ids, so that the teams still have games.
 */
function listEncores(leagueKey: ProLeagueKey, now: Date): ProGame[] {
  const playoffs = Date.parse(PRO_SEASONS[leagueKey].phases.at(-1)?.firstDay ?? '');
  const weeksSince = Math.ceil((now.getTime() - playoffs) / WEEK_MS);
  if (weeksSince <= 0) return [];

  const delayMs = (weeksSince + ENCORE_WEEKS / 2) * WEEK_MS;
  return generateProGames(leagueKey, now.getTime() - delayMs)
    .filter(({ startsAt }) => {
      const leadMs = playoffs - Date.parse(startsAt);
      return leadMs > 0 && leadMs <= ENCORE_WEEKS * WEEK_MS;
    })
    .map((game) => ({
      ...game,
      id: sampleId(`encore:${game.id}`),
      startsAt: toIso(Date.parse(game.startsAt) + delayMs),
    }));
}

export function listSampleGames(now: Date): SampleGame[] {
  const games = [
    ...PRO_LEAGUE_KEYS.flatMap((leagueKey) => generateProGames(leagueKey, now.getTime())),
    ...ENCORE_LEAGUES.flatMap((leagueKey) => listEncores(leagueKey, now)),
  ];
  const [live, postponed, undated] = games.filter(
    ({ leagueKey, status }) => leagueKey === 'nba' && status === 'scheduled',
  );
  return games.map((game): SampleGame => {
    if (game === live) {
      const startsAt = toIso(now.getTime() - 1.5 * HOUR_MS);
      return { ...game, status: 'live', startsAt, homeScore: 71, awayScore: 68 };
    }
    if (game === postponed) return { ...game, status: 'postponed' };
    return game === undated ? { ...game, startTimeTbd: true } : game;
  });
}

async function loadProLeagues({ upsert, now }: SampleContext): Promise<void> {
  await upsert(
    'sports_leagues',
    PRO_LEAGUE_KEYS.map((key) => ({ key, name: PRO_LEAGUES[key].name, sport: PRO_LEAGUES[key].sport })),
    { key: ['key'], refresh: 'all' },
  );
  await upsert(
    'sports_venues',
    uniqueBy(GENERATED_LOCAL_PRO_TEAMS, (team) => team.venueName).map((team) => ({
      id: venueId(team.venueName),
      name: team.venueName,
      city_key: team.cityKey,
      city_name: team.cityName,
    })),
    { refresh: 'all' },
  );
  await upsert(
    'sports_teams',
    GENERATED_LOCAL_PRO_TEAMS.map((team) => ({
      id: team.id,
      league_key: team.leagueKey,
      name: team.label,
      abbreviation: team.abbreviation,
      city_key: team.cityKey,
      city_name: team.cityName,
      country_code: team.countryCode,
    })),
    { refresh: 'all' },
  );
  await upsert(
    'sports_games',
    listSampleGames(now).map((game) => ({
      id: game.id,
      league_key: game.leagueKey,
      home_team_id: game.homeTeamId,
      away_team_id: game.awayTeamId,
      venue_id: venueId(game.venueName),
      venue_name: game.venueName,
      city_key: game.cityKey,
      starts_at: game.startsAt,
      status: game.status,
      home_score: game.homeScore ?? null,
      away_score: game.awayScore ?? null,
      competition_type: game.competitionType,
      week: game.leagueKey === 'nfl' ? game.roundNumber : null,
      round: game.competitionType === 'postseason' ? 'Playoffs' : null,
      broadcast_networks: game.broadcastNetworks,
      start_time_tbd: game.startTimeTbd ?? false,
      live_status_detail: game.status === 'live' ? 'Q3 4:12' : null,
      live_updated_at: game.status === 'live' ? now.toISOString() : null,
      last_synced_at: now.toISOString(),
    })),
    { refresh: 'all' },
  );
}

/**
 * The real seasons end on fixed dates. For leagues whose sample games continue, this uses the switch with which staff
 * keep a season open.
 */
async function keepSeasonsOpen({ upsert, now }: SampleContext): Promise<void> {
  const over = [NFL_2026_MAJOR_EVENT, BASKETBALL_2026_MAJOR_EVENT, HOCKEY_2026_MAJOR_EVENT].filter(
    ({ lifecycle }) => now.getTime() > Date.parse(lifecycle.eventEndsAt),
  );
  await upsert(
    'app_feature_flags',
    over.map(({ id }) => ({ key: `${id}_force_active`, enabled: true })),
    { key: ['key'] },
  );
}

export const loadSports: SampleStep = async (context) => {
  await loadWorldCup(context);
  await loadProLeagues(context);
  await keepSeasonsOpen(context);
};
