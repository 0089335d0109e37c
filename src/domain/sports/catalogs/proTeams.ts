/*
 * Expands the compact rows of each league into full team records when the module loads, adding
 * league and market details. The other exports are lookups over those records, except that NFL
 * teams also exist as a short list identified by abbreviation instead of UUID.
 */
import type { SportsInterestId } from '../preferences/sportInterests';
import { catalogId } from './catalogId';
import { PRO_LEAGUE_KEYS, PRO_LEAGUES, type ProLeagueKey } from './proLeagues';
import { PRO_MARKETS, type ProMarketKey } from './proMarkets';
import { PRO_TEAM_ROWS } from './proTeamRows';

/**
 * The league, sport and city are plain strings here because clubs outside the generated leagues,
 * such as those of Liga MX, use this type too.
 */
export interface LocalProTeam {
  id: string;
  label: string;
  abbreviation: string;
  leagueKey: string;
  leagueName: string;
  sport: string;
  detail: string;
  cityKey: string;
  cityName: string;
  countryCode: string;
}

/** Has the same id as the team's backend row. */
export interface ProTeam extends LocalProTeam {
  leagueKey: ProLeagueKey;
  sport: SportsInterestId;
  cityKey: ProMarketKey;
  venueName: string;
}

/**
 * The league key is part of the id because leagues can share an abbreviation. "nba" and "NYK" give
 * 5ca70003-0000-4000-8000-6e62614e594b. Changing either part changes the id, and saved favourites
 * refer to it. Together they may have at most eight characters, or catalogId throws while the
 * module loads.
 */
export const GENERATED_LOCAL_PRO_TEAMS: readonly ProTeam[] = PRO_LEAGUE_KEYS.flatMap((leagueKey) =>
  PRO_TEAM_ROWS[leagueKey].map(([abbreviation, label, cityKey, venueName]) => ({
    id: catalogId('proTeam', leagueKey + abbreviation),
    label,
    abbreviation,
    leagueKey,
    leagueName: PRO_LEAGUES[leagueKey].name,
    sport: PRO_LEAGUES[leagueKey].sport,
    detail: PRO_LEAGUES[leagueKey].detail,
    cityKey,
    cityName: PRO_MARKETS[cityKey].cityName,
    countryCode: PRO_MARKETS[cityKey].countryCode,
    venueName,
  })),
);

const TEAMS_BY_ID = new Map(GENERATED_LOCAL_PRO_TEAMS.map((team) => [team.id, team]));

export function getProTeamById(id: string): ProTeam | undefined {
  return TEAMS_BY_ID.get(id);
}

/**
 * The result follows the order of the catalog, not of the arguments. Without arguments it is
 * empty.
 */
export function listProTeams(...leagueKeys: ProLeagueKey[]): ProTeam[] {
  return GENERATED_LOCAL_PRO_TEAMS.filter((team) => leagueKeys.includes(team.leagueKey));
}

/** The format of `code` depends on the catalog. For example, it can be "BR", "inter-miami" or a UUID. */
export interface NamedTeam {
  code: string;
  label: string;
}

export const NFL_2026_TEAMS: readonly NamedTeam[] = PRO_TEAM_ROWS.nfl.map(([code, label]) => ({
  code,
  label,
}));

/**
 * The match is exact, including case and spaces, so callers trim first.
 */
export function getNfl2026Team(code: string): NamedTeam | undefined {
  return NFL_2026_TEAMS.find((team) => team.code === code);
}
