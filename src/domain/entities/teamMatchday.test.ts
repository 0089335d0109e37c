import { buildEvent, FIXTURE_NOW } from '@dev/testing/fixtures/events';

import { GENERATED_PRO_TEAM_GAMES } from '@/domain/sports/schedule/proGames';

import { buildLocalProTeamMatchdayProfile, filterLocalTeamWatchContexts } from './teamMatchday';

test('a team’s next game comes first, and its last result', () => {
  const played = GENERATED_PRO_TEAM_GAMES.filter(({ status }) => status === 'final');
  const teamId = played[0]?.homeTeamId ?? '';
  const now = Date.parse('2026-12-05T12:00:00Z');
  const profile = buildLocalProTeamMatchdayProfile(`local-pro:${teamId}`, now);

  const starts = (list: 'upcoming' | 'past') =>
    profile?.[list].map(({ startsAt }) => Date.parse(startsAt)) ?? [];
  expect(starts('past').length).toBeGreaterThan(1);
  expect(starts('past')).toEqual(starts('past').toSorted((a, b) => b - a));
  expect(starts('upcoming')).toEqual(starts('upcoming').toSorted((a, b) => a - b));
  expect(starts('upcoming').every((start) => start >= now)).toBe(true);
  expect(profile?.past.every(({ opponentName }) => opponentName !== profile.team.label)).toBe(true);
});

test('only built-in teams have fixtures', () => {
  expect(buildLocalProTeamMatchdayProfile('local-pro:nobody')).toBeNull();
  expect(buildLocalProTeamMatchdayProfile('7b0e7b3e-52f5-4d8f-9d3b-111111111111')).toBeNull();
});

test.each([
  ['Knicks watch party', 'watch_party', true],
  ['New York Knicks basketball at the sports bar', 'community', true],
  ['Knicks night with a DJ', 'music', false],
  ['Nickscene basketball watch party', 'watch_party', false],
  ['Knicks charity run', 'community', false],
])('%s (%s) is a place to watch the team: %s', (title, category, isKept) => {
  const event = buildEvent({ title, category });
  const kept = filterLocalTeamWatchContexts([event], { label: 'New York Knicks' }, FIXTURE_NOW);
  expect(kept).toHaveLength(Number(isKept));
});
