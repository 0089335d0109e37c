/*
 * Translates team labels into codes and finds the built-in match between two teams.
 */
import { type WorldCupMatch, worldCupMatches2026 } from '@/domain/worldCup/tournament/matches';
import { worldCupTeamMetadata2026 } from '@/domain/worldCup/tournament/teams';

export interface TeamLabels {
  homeTeam?: string | null;
  awayTeam?: string | null;
}

const CODES_BY_LABEL = new Map(
  worldCupTeamMetadata2026.map(({ label, code }) => [label.toLowerCase(), code]),
);

/**
 * An unknown or missing label is dropped, so a single code may belong to either side.
 */
export function teamCodesOfLabels({ homeTeam, awayTeam }: TeamLabels): string[] {
  return [homeTeam, awayTeam].flatMap((label) => CODES_BY_LABEL.get(label?.toLowerCase() ?? '') ?? []);
}

/**
 * More than two codes are allowed: the first match whose teams are both among them wins.
 */
export function findMatchBetween(teamCodes: readonly string[]): WorldCupMatch | undefined {
  if (teamCodes.length < 2) return undefined;
  const codes = teamCodes.map((code) => code.toUpperCase());
  return worldCupMatches2026.find(
    (match) => teamCodesOfLabels(match).filter((code) => codes.includes(code)).length === 2,
  );
}
