import { act, renderHook, waitFor } from '@testing-library/react-native';

import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { loadSportsInto } from '@dev/testing/fixtures/sports';

import { MINUTE_MS } from '@/core/time/durations';

import { useTodayGames } from './useTodayGames';

const app = setUpApp();

test('a live game stays in the list during a short outage, but not during a longer one', async () => {
  await loadSportsInto(app.backend, new Date());
  const { result } = renderHook(() => useTodayGames('nyc-new-jersey', true));
  const liveGames = () => result.current.games.filter(({ status }) => status === 'live');
  await waitFor(() => expect(liveGames()).toHaveLength(1));

  const listed = result.current.games;
  device.interceptNextRequest('/sports_games', async () => Response.error());
  await act(() => result.current.refresh());
  expect(result.current.games).toEqual(listed);

  app.goOffline();
  await act(() => result.current.refresh());
  expect(liveGames()).toHaveLength(1);

  jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 6 * MINUTE_MS);
  await act(() => result.current.refresh());
  expect(result.current).toMatchObject({ notice: 'todayGamesStale' });
  expect(liveGames()).toEqual([]);
});
