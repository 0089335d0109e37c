import { act, renderHook, waitFor } from '@testing-library/react-native';

import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { loadSportsInto } from '@dev/testing/fixtures/sports';

import { delay } from '@/core/async/timeout';
import type { TimeWindow } from '@/domain/events/time/tonight';

import { useTeamSearch } from './useTeamSearch';

const app = setUpApp();

beforeAll(async () => {
  await loadSportsInto(app.backend, new Date(0));
  await app.backend.sql(`update sports_games set starts_at = starts_at + interval '100 years'`);
  await app.backend.sql(
    `update sports_games set status = 'postponed' where id = (
       select game.id from sports_games game join sports_teams team on team.id in (home_team_id, away_team_id)
       where team.name = 'New York Knicks' order by starts_at limit 1
     )`,
  );
});

const search = (initialProps: string, window?: TimeWindow) =>
  renderHook((query: string) => useTeamSearch(query, { enabled: true, window }), { initialProps });

test('a team is found at once, and a late response for an earlier search does not replace its next match', async () => {
  let deliverLateAnswer = () => {};
  device.interceptNextRequest('/sports_games', async (send) => {
    const response = await send();
    await new Promise<void>((resolve) => (deliverLateAnswer = resolve));
    return response;
  });

  const { result, rerender } = search('montreal');
  expect(result.current.rows).toMatchObject([
    { team: { label: 'Montréal Canadiens' }, nextMatch: 'pending' },
  ]);

  rerender('nyk');
  const knicks = [
    { nextMatch: { matchupLabel: expect.stringContaining('New York Knicks'), status: 'scheduled' } },
  ];
  await waitFor(() => expect(result.current.rows).toMatchObject(knicks));

  await act(async () => {
    deliverLateAnswer();
    await delay(50);
  });
  expect(result.current.rows).toMatchObject(knicks);
});

test('a search that names the opponent or the day finds that game, not the next one', async () => {
  const games = await app.backend.sql<{ id: string; starts_at: Date; opponent: string }>(
    `select game.id, starts_at, opponent.name as opponent
     from sports_games game
     join sports_teams knicks on knicks.name = 'New York Knicks' and knicks.id in (home_team_id, away_team_id)
     join sports_teams opponent on opponent.id in (home_team_id, away_team_id) and opponent.id <> knicks.id
     where status = 'scheduled' order by starts_at`,
  );
  const [next] = games;
  const later = games.find(({ opponent }) => opponent !== next?.opponent);
  if (!later) throw new Error('The Knicks need games against two teams');

  const nextMatch = { id: later.id };
  const pair = search(`knicks ${later.opponent}`).result;
  await waitFor(() => expect(pair.current.rows).toMatchObject([{ nextMatch }, { nextMatch }]));

  const from = later.starts_at.getTime();
  const thatDay = search('knicks', { from, to: from + 1 }).result;
  await waitFor(() => expect(thatDay.current.rows).toMatchObject([{ nextMatch }]));
});

test('offline the teams are still found, and the schedule is reported as failed', async () => {
  app.goOffline();
  const { result } = search('nyk');
  await waitFor(() =>
    expect(result.current).toMatchObject({ rows: [{ nextMatch: null }], scheduleFailed: true }),
  );
});

test('in New York, "rangers" lists the city’s team above the Texas Rangers', () => {
  const options = { enabled: true, cityKey: 'nyc-new-jersey' };
  const { result } = renderHook(() => useTeamSearch('rangers', options));
  expect(result.current.rows).toMatchObject([
    { team: { label: 'New York Rangers' } },
    { team: { label: 'Texas Rangers' } },
  ]);
});
