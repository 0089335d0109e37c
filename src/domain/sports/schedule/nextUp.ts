/*
 * Picks the next match for a set of teams, and supplies the bundled NFL games that involve them. A
 * candidate must pass isStillAhead and matchInvolvesAnyTeam, and the earliest one wins. Teams are
 * compared by id where both sides have one, and by label otherwise.
 */
import { foldWords } from '@/core/text/fold';
import { isUuid } from '@/core/text/uuid';
import { containsWholePhrase } from '@/core/text/words';
import { getCalendarDayKey, parseDayKey } from '@/core/time/calendarDays';
import { currentTime } from '@/core/time/clock';
import { HOUR_MS } from '@/core/time/durations';
import { parseInstant, type Instant } from '@/core/time/instants';

import { listProTeams, type NamedTeam } from '../catalogs/proTeams';
import { NFL_2026_GAMES } from './nflGames';
import { nflGameToScheduleMatch, type ScheduleMatch } from './scheduleMatch';

/** A schedule includes games that started up to three hours ago, because these may still be in progress. */
export const SCHEDULE_LOOK_BACK_MS = 3 * HOUR_MS;
/**
 * Shorter than the look-back above: a scheduled game that began two and a half hours ago is still
 * listed, but is no longer next up.
 */
const NEXT_UP_GRACE_MS = 2 * HOUR_MS;

const NFL_TEAMS = listProTeams('nfl');

/**
 * A UUID is taken as it is. An abbreviation counts only if the label also names that NFL team,
 * because the same letters may stand for another team elsewhere.
 */
export function canonicalMatchdayTeamId({ code, label }: NamedTeam): string | null {
  const key = code.trim().toLowerCase();
  if (isUuid(key)) return key;
  const team = NFL_TEAMS.find((candidate) => candidate.abbreviation.toLowerCase() === key);
  return team && foldWords(team.label) === foldWords(label) ? team.id : null;
}

export function matchInvolvesTeamLabel(match: ScheduleMatch, label: string): boolean {
  const words = foldWords(label);
  // A placeholder label would otherwise match every fixture whose opponent is still open.
  if (words.includes('tbd')) return false;
  return [match.homeTeam, match.awayTeam].some((side) => containsWholePhrase(foldWords(side), words));
}

export function matchInvolvesTeamId(match: ScheduleMatch, teamId: string): boolean {
  return [match.homeTeamId, match.awayTeamId].some((id) => id?.toLowerCase() === teamId.toLowerCase());
}

export function matchInvolvesAnyTeam(match: ScheduleMatch, teams: readonly NamedTeam[]): boolean {
  return teams.some((team) => {
    // Once an id is found it decides alone, so a matching label can't rescue a differing id.
    const teamId = match.homeTeamId && match.awayTeamId ? canonicalMatchdayTeamId(team) : null;
    return teamId ? matchInvolvesTeamId(match, teamId) : matchInvolvesTeamLabel(match, team.label);
  });
}

export function bundledNflScheduleMatches(
  teams: readonly NamedTeam[],
  now: Instant = currentTime(),
): ScheduleMatch[] {
  const earliest = Number(now) - SCHEDULE_LOOK_BACK_MS;
  // Filtering by time first spares past games the conversion. A kickoff exactly three hours ago is
  // kept.
  return NFL_2026_GAMES.filter((game) => Date.parse(game.kickoffIso) >= earliest)
    .map(nflGameToScheduleMatch)
    .filter((match) => matchInvolvesAnyTeam(match, teams));
}

export function sortMatchesByStart(matches: readonly ScheduleMatch[]): ScheduleMatch[] {
  // A match without a kickoff sorts as noon UTC on its day, after a 10:00 UTC game and before a
  // 13:00 one.
  const startOf = (match: ScheduleMatch) => Date.parse(match.kickoffAt ?? `${match.date}T12:00:00Z`);
  return [...matches].sort((a, b) => startOf(a) - startOf(b));
}

export function isStillAhead(match: ScheduleMatch, now: Instant = currentTime()): boolean {
  if (match.status !== 'scheduled' && match.status !== 'live') return false;
  // Day keys compare correctly as text. A match with only a date stays ahead until its day is
  // over.
  if (!match.kickoffAt) return parseDayKey(match.date) !== null && match.date >= getCalendarDayKey(now);
  const kickoff = parseInstant(match.kickoffAt);
  // A live match has no age limit, but its kickoff must still parse.
  return kickoff !== null && (match.status === 'live' || kickoff >= Number(now) - NEXT_UP_GRACE_MS);
}

export function selectNextUpMatch(
  matches: readonly ScheduleMatch[],
  teams: readonly NamedTeam[],
  now: Instant = currentTime(),
): ScheduleMatch | null {
  const candidates = matches.filter(
    (match) => isStillAhead(match, now) && matchInvolvesAnyTeam(match, teams),
  );
  return sortMatchesByStart(candidates)[0] ?? null;
}

export function formatNextUpLabel(match: ScheduleMatch | null | undefined): string | null {
  return match ? `${match.matchupLabel} · ${match.dateLabel}` : null;
}
