import { renderHook, waitFor } from '@testing-library/react-native';

import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { loadSportsInto } from '@dev/testing/fixtures/sports';

import { listProTeams } from '@/domain/sports/catalogs/proTeams';
import { listGeneratedTodaySportsEvents } from '@/domain/sports/schedule/todaySports';
import { worldCupTeamMetadata2026 } from '@/domain/worldCup/tournament/teams';
import { useNationalTeamsCatalog } from '@/hooks/sports/useNationalTeamsCatalog';

import { fetchNationalTeamsCatalog } from './nationalTeams';
import { fetchTodaySportsEvents } from './todaySports';
import { fetchUpcomingMatchesForTeams } from './upcomingMatches';

const app = setUpApp();
const WINTER_DAY = new Date(2027, 0, 10, 12);
const SUMMER_DAY = new Date('2026-06-20T12:00:00Z');
const BILLS = { code: 'BUF', label: 'Buffalo Bills' };
const BRAZIL = { code: 'BR', label: 'Brazil' };

const failNext = (fragment: string) =>
  device.interceptNextRequest(fragment, async () => Response.json({ message: 'down' }, { status: 500 }));

beforeAll(() => loadSportsInto(app.backend, SUMMER_DAY));

test.each(['teams', 'matches', 'sports_leagues', 'sports_venues', 'sports_teams', 'sports_games'])(
  'a guest can read the table %s, and a member cannot change it',
  async (table) => {
    const member = await app.backend.createMember();
    expect(await app.backend.sqlAs(null)(`select from ${table} limit 1`)).toHaveLength(1);
    await expect(app.backend.sqlAs(member)(`delete from ${table}`)).rejects.toThrow('permission denied');
  },
);

test('the backend’s national teams are used only if they are nearly complete', async () => {
  await app.backend.sql(`update teams set code = 'MEX', display_name = 'México' where code = 'MX'`);
  const { result } = renderHook(useNationalTeamsCatalog);
  expect(result.current).toEqual({ teams: worldCupTeamMetadata2026, isLoading: true });
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  expect(result.current.teams[0]).toMatchObject({ code: 'MX', label: 'México', group: 'A' });

  await app.backend.sql('update teams set is_world_cup_team = false where sort_order >= 39');
  expect(await fetchNationalTeamsCatalog()).toBe(worldCupTeamMetadata2026);
});

describe('upcoming matches', () => {
  test('include league games and tournament matches, in chronological order', async () => {
    const result = await fetchUpcomingMatchesForTeams(
      [BILLS, BRAZIL, { code: 'x', label: '%),id.neq.(' }],
      SUMMER_DAY,
    );
    const matches = result.ok ? result.data : [];
    expect(result.sourceStatus).toBe('backend');
    expect(matches[0]).toMatchObject({ matchupLabel: 'Scotland vs. Brazil', campaignId: 'world_cup_2026' });
    const billsId = listProTeams('nfl').find((team) => team.label === BILLS.label)?.id;
    expect(matches.length).toBeGreaterThan(18);
    expect(matches.slice(1).every((match) => [match.homeTeamId, match.awayTeamId].includes(billsId))).toBe(
      true,
    );
  });

  test('are marked as a fallback when one table fails', async () => {
    failNext('/sports_games');
    expect(await fetchUpcomingMatchesForTeams([BILLS, BRAZIL], SUMMER_DAY)).toMatchObject({
      sourceStatus: 'fallback',
      data: [{ awayTeam: 'Brazil' }],
    });
  });

  test('come from the bundled football schedule when offline, and fail for teams without one', async () => {
    app.goOffline();
    const bundled = await fetchUpcomingMatchesForTeams([BILLS], SUMMER_DAY);
    expect(bundled.ok && bundled.data[0]?.campaignId).toBe('nfl_2026');
    expect(await fetchUpcomingMatchesForTeams([BRAZIL], SUMMER_DAY)).toMatchObject({
      error: { code: 'SUPABASE_ERROR', message: 'matchday_schedule_read_failed' },
    });
  });
});

describe('today’s games', () => {
  const byStart = listGeneratedTodaySportsEvents([], WINTER_DAY);
  const local = byStart.at(-1);
  const favorite = byStart.findLast((game) => game.cityKey !== local?.cityKey);
  const fetchToday = () =>
    fetchTodaySportsEvents([favorite?.awayTeamId.toUpperCase() ?? '', 'BUF'], WINTER_DAY, local?.cityKey);

  test.each([
    ['backend', () => {}],
    ['partial', () => failNext('city_key.in')],
    ['bundled', app.goOffline],
  ])('come from the source "%s", with local games first, then favourites', async (source, arrange) => {
    arrange();
    const result = await fetchToday();
    const localCount = byStart.filter((game) => game.cityKey === local?.cityKey).length;
    expect(result.source).toBe(source);
    expect(result.games).toHaveLength(byStart.length);
    expect(result.games[0]?.cityKey).toBe(local?.cityKey);
    expect(result.games[localCount]).toMatchObject({ id: favorite?.id, isFavorite: true });
  });

  test('include a game that runs past midnight, until it is over', async () => {
    const fetchAtNight = async () => {
      const { games } = await fetchTodaySportsEvents([], new Date(2027, 0, 11, 0, 5));
      return games.filter(({ id }) => id === favorite?.id).length;
    };
    expect(await fetchAtNight()).toBe(0);
    await app.backend.sql(`update sports_games set status = 'live' where id = $1`, [favorite?.id]);
    expect(await fetchAtNight()).toBe(1);
  });

  test('are unavailable when offline on a day without bundled games', async () => {
    app.goOffline();
    expect(await fetchTodaySportsEvents([], new Date('2030-01-01'))).toEqual({
      games: [],
      source: 'unavailable',
    });
  });
});
