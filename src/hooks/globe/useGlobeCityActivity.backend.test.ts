import { renderHook, waitFor } from '@testing-library/react-native';

import { setUpApp } from '@dev/testing/appBackend';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { startOfDay } from '@/core/time/calendarDays';
import { toIso } from '@/core/time/instants';
import { fetchGlobeCityActivity } from '@/services/globe/cityActivity';

import { useGlobeCityActivity } from './useGlobeCityActivity';

const { backend } = setUpApp();

test("a guest gets each metro's public events until its own midnight", async () => {
  const running = { starts_at: hoursFromNow(-1), ends_at: hoursFromNow(1) };
  const midnight = startOfDay(Date.now(), 'America/Los_Angeles', 1);
  await Promise.all(
    [
      { ...running, city_key: 'brooklyn' },
      { ...running, city_key: 'nyc-new-jersey' },
      { ...running, city_key: 'miami', status: 'cancelled' },
      { ...running, city_key: 'miami', visibility: 'private' },
      { city_key: 'miami', starts_at: hoursFromNow(-3), ends_at: hoursFromNow(-1) },
      { city_key: 'seattle', starts_at: toIso(midnight - 1) },
      { city_key: 'seattle', starts_at: toIso(midnight + 1) },
    ].map((event) => insertEvent(backend, event)),
  );

  expect(Object.fromEntries(await fetchGlobeCityActivity())).toEqual({
    'nyc-new-jersey': { tonightCount: 2, happeningNowCount: 2 },
    seattle: { tonightCount: 1, happeningNowCount: 0 },
  });
});

test('screens share one answer, and one that opens later starts with it', async () => {
  const open = () => renderHook(() => useGlobeCityActivity(true)).result;
  const [first, second] = [open(), open()];
  await waitFor(() => expect([first.current.status, second.current.status]).toEqual(['ready', 'ready']));
  expect(second.current.cityActivity).toBe(first.current.cityActivity);
  expect(open().current).toMatchObject({ status: 'ready', lastVerifiedAt: first.current.lastVerifiedAt });
});
