import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';
import { loadSportsInto } from '@dev/testing/fixtures/sports';

import { resolveMatchRoute } from '@/domain/sports/games/matchRoute';
import { NFL_2026_GAMES } from '@/domain/sports/schedule/nflGames';

import { fetchSuperBowlEvents } from './sportsEvents';
import {
  fetchLinkedWatchPartiesForSportsGame,
  fetchSportsGameDetail,
  fetchSportsGamesOfTeam,
  resolveSportsGameIdForFixture,
} from './sportsGames';

const app = setUpApp();
beforeAll(() => loadSportsInto(app.backend, new Date()));

async function findGame(status: string): Promise<string> {
  const [game] = await app.backend.sql<{ id: string }>(
    'select id from sports_games where status = $1 limit 1',
    [status],
  );
  return game?.id ?? '';
}

test('a game has its score, an unknown game is null, and an outage is an error', async () => {
  const id = await findGame('live');
  expect(await fetchSportsGameDetail(id)).toMatchObject({ ok: true, data: { id, homeScore: 71 } });
  expect(await fetchSportsGameDetail(crypto.randomUUID())).toMatchObject({ ok: true, data: null });
  device.interceptNextRequest('sports_games', async () =>
    Response.json({ message: 'down' }, { status: 500 }),
  );
  expect(await fetchSportsGameDetail(id)).toMatchObject({ ok: false });
});

test('a team has its games from a year before to a year after today', async () => {
  const [game] = await app.backend.sql<{ id: string; home_team_id: string; number: string }>(
    `select id, home_team_id, (
       select count(*) from sports_games
       where live.home_team_id in (home_team_id, away_team_id)
         and starts_at between now() - interval '365 days' and now() + interval '365 days'
     )::text as number
     from sports_games live where status = 'live' limit 1`,
  );
  const result = await fetchSportsGamesOfTeam(game?.home_team_id ?? '');
  const games = result.ok ? result.data : [];
  expect(games).toHaveLength(Number(game?.number));
  expect(games.find(({ id }) => id === game?.id)).toMatchObject({ status: 'live', homeScore: 71 });
});

test('the game of a built-in fixture is found', async () => {
  const [fixture] = NFL_2026_GAMES;
  if (!fixture) throw new Error('There is no fixture.');
  expect(resolveMatchRoute(fixture.id).kind).toBe('major_event_fixture');
  const question = {
    leagueKey: 'nfl',
    kickoffIso: fixture.kickoffIso,
    homeAbbreviation: fixture.homeTeam.toLowerCase(),
    awayAbbreviation: fixture.awayTeam,
  };
  const answer = await resolveSportsGameIdForFixture(question);
  expect(answer).toMatchObject({ ok: true, data: expect.any(String) });
  expect(await resolveSportsGameIdForFixture({ ...question, awayAbbreviation: 'XXX' })).toMatchObject({
    data: null,
  });
});

test('a game shows only its public watch parties, and only the server can link them', async () => {
  const gameId = await findGame('live');
  const shown = await insertEvent(app.backend, { title: 'Public party', starts_at: hoursFromNow(1) });
  const hidden = await insertEvent(app.backend, { title: 'At home', visibility: 'private' });
  const link = 'insert into sports_game_activity_links (sports_game_id, activity_id) values ($1, $2)';
  await app.backend.sql(link, [gameId, shown]);
  await app.backend.sql(link, [gameId, hidden]);

  expect(await fetchLinkedWatchPartiesForSportsGame(gameId)).toMatchObject({
    ok: true,
    data: [{ title: 'Public party' }],
  });
  const member = await app.backend.createMember();
  await expect(app.backend.sqlAs(member)(link, [gameId, shown])).rejects.toThrow('permission denied');
});

test('the Super Bowl’s events are found, even if many other events come first', async () => {
  const payloads = {
    'Tailgate on 5th': {},
    'Our big game night': {},
    'Jazz brunch': {},
    'Plain party': { match_id: 'sb-lxi-001' },
    'Small party': { matchId: 'sb-lxi-001' },
  };
  for (const [title, source_payload] of Object.entries(payloads))
    await insertEvent(app.backend, { title, starts_at: hoursFromNow(900), source_payload });
  const events = await fetchSuperBowlEvents();
  expect(events.map(({ title }) => title).toSorted()).toEqual([
    'Our big game night',
    'Plain party',
    'Small party',
    'Tailgate on 5th',
  ]);

  await app.backend.sql(
    `insert into watch_events (title, event_category, starts_at, ends_at, timezone, city_key, city_name)
     select 'Tailgate ' || number, 'community', now() + interval '1 day', now() + interval '2 days',
       'America/New_York', 'nyc-new-jersey', 'New York'
     from generate_series(1, 150) number`,
  );
  expect((await fetchSuperBowlEvents()).map(({ title }) => title)).toEqual(
    expect.arrayContaining(['Plain party', 'Small party']),
  );

  device.interceptNextRequest('get_super_bowl', async () =>
    Response.json({ message: 'down' }, { status: 500 }),
  );
  await expect(fetchSuperBowlEvents()).rejects.toThrow();
});
