import { PRO_LEAGUE_KEYS } from '../catalogs/proLeagues';
import { generateProGames, type ProGame } from './generateProGames';

/** The bundled schedule is a snapshot from this date. It has no later results. */
const SNAPSHOT_MS = Date.parse('2026-12-01T00:00:00Z');

export const GENERATED_PRO_TEAM_GAMES: readonly ProGame[] = PRO_LEAGUE_KEYS.flatMap((leagueKey) =>
  generateProGames(leagueKey, SNAPSHOT_MS),
);
