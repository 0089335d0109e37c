import { MINUTE_MS } from '@/core/time/durations';
import { toIso } from '@/core/time/instants';

import { resolveMatchRoute } from './matchRoute';
import {
  describeSportsGameStatus,
  shouldRefreshSportsGame,
  type SportsGameDetailRow,
  toSportsGameDetail,
} from './sportsGame';

const ID = '0f0e0d0c-0b0a-4908-8706-050403020100';
const KICKOFF = Date.parse('2027-01-10T18:00:00Z');

const row = (change: Partial<SportsGameDetailRow> = {}): SportsGameDetailRow => ({
  id: ID,
  league_key: 'nfl',
  status: 'scheduled',
  starts_at: toIso(KICKOFF),
  home_score: 21,
  away_score: 17,
  home_team: { id: 'h', name: ' Buffalo ', abbreviation: ' buf ' },
  away_team: [{ id: 'a', name: 'Miami' }],
  ...change,
});

function game(change?: Partial<SportsGameDetailRow>) {
  const detail = toSportsGameDetail(row(change));
  if (!detail) throw new Error('The row was refused.');
  return detail;
}

test.each([
  [` ${ID.toUpperCase()} `, { kind: 'sports_game', gameId: ID }],
  ['wc2026-1', { kind: 'world_cup', matchId: 'wc2026-1' }],
  ['sb-lxi-001', { kind: 'super_bowl', matchId: 'sb-lxi-001' }],
  ['tour2026-round-1', { kind: 'major_event_fixture', match: { id: 'tour2026-round-1' } }],
  ['WC2026-1', { kind: 'unknown' }],
  ['tour2026-round-9', { kind: 'unknown' }],
  [undefined, { kind: 'unknown' }],
])('the match id %p leads to its screen', (id, route) => {
  expect(resolveMatchRoute(id)).toMatchObject(route);
});

test('a valid row becomes a game, which has a score only after its start', () => {
  expect(game()).toMatchObject({ home: { name: 'Buffalo' }, away: { name: 'Miami' }, homeScore: null });
  expect(game({ status: 'LIVE', round: ' Final ', week: 3 })).toMatchObject({
    status: 'live',
    homeScore: 21,
    stageLabel: 'Final',
  });
  expect(game({ competition_type: 'regular', week: 3 }).stageLabel).toBe('Week 3');
  for (const broken of [
    { id: 'x' },
    { status: 'in_progress' },
    { away_team: { name: ' ' } },
    { home_team: [] },
  ])
    expect(toSportsGameDetail(row(broken))).toBeNull();
});

test('a live score is outdated after five minutes, and a game that should have started shows that its result is missing', () => {
  const live = game({ status: 'live', live_updated_at: toIso(KICKOFF) });
  expect(describeSportsGameStatus(live, KICKOFF + 5 * MINUTE_MS)).toMatchObject({ stale: false });
  expect(describeSportsGameStatus(live, KICKOFF + 5 * MINUTE_MS + 1)).toMatchObject({ stale: true });
  expect(describeSportsGameStatus(game({ status: 'live' }), KICKOFF)).toMatchObject({ stale: true });
  expect(describeSportsGameStatus(game(), KICKOFF)).toMatchObject({ staleSchedule: false, note: null });
  expect(describeSportsGameStatus(game(), KICKOFF + 1)).toMatchObject({
    staleSchedule: true,
    note: 'awaitingResult',
  });
  // With `start_time_tbd`, the row's start time is only a placeholder.
  expect(describeSportsGameStatus(game({ start_time_tbd: true }), KICKOFF + 1)).toMatchObject({
    note: 'timeTbd',
  });
});

test('a game is loaded again only while it may change', () => {
  expect(shouldRefreshSportsGame(game(), KICKOFF - 31 * MINUTE_MS)).toBe(false);
  expect(shouldRefreshSportsGame(game(), KICKOFF - 29 * MINUTE_MS)).toBe(true);
  expect(shouldRefreshSportsGame(game({ status: 'final' }), KICKOFF)).toBe(false);
});
