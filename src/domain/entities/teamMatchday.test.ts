import { buildEvent, FIXTURE_NOW } from '@dev/testing/fixtures/events';

import { GENERATED_PRO_TEAM_GAMES } from '@/domain/sports/schedule/proGames';

import {
  buildLocalProTeamMatchdayProfile,
  filterLocalTeamWatchContexts,
  listBundledTeamGames,
  resolveMatchdayTeam,
} from './teamMatchday';

const [played] = GENERATED_PRO_TEAM_GAMES.filter(({ status }) => status === 'final');
const team = resolveMatchdayTeam(`local-pro:${played?.homeTeamId}`);
if (!team) throw new Error('a game of an unknown team');
const games = listBundledTeamGames(team.id);

test('a team’s upcoming games are listed with the earliest first, and its past games with the latest first', () => {
  const now = Date.parse('2026-12-05T12:00:00Z');
  const profile = buildLocalProTeamMatchdayProfile(team, games, now);

  const starts = (list: 'upcoming' | 'past') =>
    profile[list].map(({ startsAt }) => Date.parse(startsAt ?? ''));
  expect(starts('past').length).toBeGreaterThan(1);
  expect(starts('past')).toEqual(starts('past').toSorted((a, b) => b - a));
  expect(starts('upcoming')).toEqual(starts('upcoming').toSorted((a, b) => a - b));
  expect(starts('upcoming').every((start) => start >= now)).toBe(true);
  expect(profile.past.every(({ opponentName }) => opponentName !== team.label)).toBe(true);
});

test('a live game is listed before the next one, and cancelled games and past games without a result aren’t listed', () => {
  const now = Date.parse('2026-12-05T12:00:00Z');
  const [live, cancelled, unreported, ...others] = games.filter(({ status }) => status === 'scheduled');
  const changed = [
    { ...live, status: 'live', startsAt: '2026-12-05T11:00:00Z' },
    { ...cancelled, status: 'cancelled', startsAt: '2026-12-06T11:00:00Z' },
    { ...unreported, startsAt: '2026-12-05T10:00:00Z' },
    ...others,
  ] as typeof games;
  const { upcoming, past } = buildLocalProTeamMatchdayProfile(team, changed, now);
  expect(upcoming[0]).toMatchObject({ id: live?.id, status: 'live' });
  expect([...upcoming, ...past].map(({ id }) => id)).not.toContain(cancelled?.id);
  expect([...upcoming, ...past].map(({ id }) => id)).not.toContain(unreported?.id);
});

test('only built-in teams have a list of games', () => {
  expect(resolveMatchdayTeam('local-pro:nobody')).toBeNull();
  expect(resolveMatchdayTeam('7b0e7b3e-52f5-4d8f-9d3b-111111111111')).toBeNull();
});

test.each([
  ['Knicks watch party', 'watch_party', true],
  ['New York Knicks basketball at the sports bar', 'community', true],
  ['Knicks night with a DJ', 'music', false],
  ['Nickscene basketball watch party', 'watch_party', false],
  ['Knicks charity run', 'community', false],
])('the event "%s" (%s) shows a game of the Knicks: %s', (title, category, isKept) => {
  const event = buildEvent({ title, category });
  const kept = filterLocalTeamWatchContexts([event], { label: 'New York Knicks' }, FIXTURE_NOW);
  expect(kept).toHaveLength(Number(isKept));
});
