/*
 * Checks the generated seasons, the conversion of backend rows and the choice of the next match.
 * The clock is fixed at one instant and passed in, so results don't depend on the day of the run.
 * Matches for the selection tests come from one fixture, in which each case overrides only the
 * fields it is about.
 */
import { HOUR_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';

import { PRO_LEAGUE_KEYS } from '../catalogs/proLeagues';
import { listProTeams } from '../catalogs/proTeams';
import { NFL_2026_MAJOR_EVENT } from '../majorEvents/leagueSeasons';
import { generateProGames } from './generateProGames';
import { canonicalMatchdayTeamId, matchInvolvesAnyTeam, selectNextUpMatch } from './nextUp';
import { NFL_2026_GAMES } from './nflGames';
import { backendMatchRowToScheduleMatch, type ScheduleMatch } from './scheduleMatch';

const NOW = Date.parse('2026-10-01T12:00:00Z');
/**
 * The lowercase code shows that abbreviations are matched regardless of case.
 */
const BILLS = { code: 'buf', label: 'Buffalo Bills' };

/**
 * By default a match has a date but no kickoff and no team ids, so it is compared by label and
 * judged by its day.
 */
function fixture(id: string, fields: Partial<ScheduleMatch> = {}): ScheduleMatch {
  return {
    id,
    matchupLabel: '',
    date: '2026-10-01',
    dateLabel: '',
    homeTeam: 'Buffalo Bills',
    awayTeam: 'Club América',
    status: 'scheduled',
    campaignId: null,
    ...fields,
  };
}

test.each(PRO_LEAGUE_KEYS)(
  'in the %s season each team has a home game and at least twelve hours between games, and no future game is final',
  (league) => {
    const games = generateProGames(league, NOW);
    for (const { id } of listProTeams(league)) {
      // Filtering keeps the order by start, which the gap check below needs.
      const own = games.filter((game) => game.homeTeamId === id || game.awayTeamId === id);
      const starts = own.map((game) => Date.parse(game.startsAt));
      expect(own.some((game) => game.homeTeamId === id)).toBe(true);
      // The first game is measured from 1970, so it always passes. Each later one is measured from
      // the game before it.
      expect(starts.filter((start, index) => start - (starts[index - 1] ?? 0) < 12 * HOUR_MS)).toEqual([]);
    }
    expect(games.filter((game) => game.status === 'final' && Date.parse(game.startsAt) > NOW)).toEqual([]);
  },
);

test('the football season starts with its first game', () => {
  // Ties two separately kept dates together: moving the first phase in the season table also
  // requires moving the start of the major event.
  expect(NFL_2026_GAMES[0]?.kickoffIso).toBe(NFL_2026_MAJOR_EVENT.lifecycle.startsAt);
});

// The cases cover a status with stray spaces and capitals, a missing status, a blank team name and
// an unreadable kickoff.
test.each([
  [{ status: ' IN_PROGRESS ' }, 'live'],
  [{ status: null }, 'bracket_placeholder'],
  [{ team2_name: ' ' }, undefined],
  [{ kickoff_at: 'soon' }, undefined],
])('a match row with %j gets the status %s, which is undefined if the row is skipped', (fields, status) => {
  const row = {
    id: 'a',
    team1_name: 'Spain',
    team2_name: 'Japan',
    kickoff_at: toIso(NOW),
    status: 'scheduled',
    ...fields,
  };
  // A skipped row gives null, which the optional access turns into undefined.
  expect(backendMatchRowToScheduleMatch(row)?.status).toBe(status);
});

test('a match and a team are compared by id if both have ids, and by whole words otherwise', () => {
  const involves = (label: string) => matchInvolvesAnyTeam(fixture('a'), [{ code: 'x', label }]);
  // Accents and case are ignored, "Bill" is only part of a word, and an empty label matches
  // nothing.
  expect(['america', 'Bills', 'Bill', ''].map(involves)).toEqual([true, true, false, false]);

  // The code and label resolve to a real team id, which is neither "one" nor "two". The matching
  // home team name is then ignored.
  expect(matchInvolvesAnyTeam(fixture('a', { homeTeamId: 'one', awayTeamId: 'two' }), [BILLS])).toBe(false);
  // The code is known, but a shortened label isn't enough to confirm it.
  expect(canonicalMatchdayTeamId({ ...BILLS, label: 'Bills' })).toBeNull();
});

test('the next match is the earliest one that is still to come, is live, or began at most two hours ago', () => {
  const at = (hours: number) => toIso(NOW + hours * HOUR_MS);
  // Each match but the first fails for one reason: just past the two hours, postponed, or on an
  // earlier day.
  const matches = [
    fixture('later', { kickoffAt: at(5) }),
    fixture('over', { kickoffAt: at(-2.01) }),
    fixture('called off', { kickoffAt: at(-1), status: 'postponed' }),
    fixture('last week', { date: '2026-09-24' }),
  ];
  expect(selectNextUpMatch(matches, [BILLS], NOW)?.id).toBe('later');
  // Three hours is past the limit for a scheduled match, but not for a live one.
  expect(
    selectNextUpMatch([...matches, fixture('live', { kickoffAt: at(-3), status: 'live' })], [BILLS], NOW)?.id,
  ).toBe('live');
  expect(selectNextUpMatch(matches, [], NOW)).toBeNull();
});
