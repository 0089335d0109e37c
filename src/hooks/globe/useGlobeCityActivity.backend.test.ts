import { renderHook, waitFor } from '@testing-library/react-native';

import { setUpApp } from '@dev/testing/appBackend';
import { hoursFromNow, insertEvent } from '@dev/testing/fixtures/backendEvents';

import { isTonight } from '@/domain/events/time/tonight';
import { fetchGlobeCityActivity } from '@/services/globe/cityActivity';

import { useGlobeCityActivity } from './useGlobeCityActivity';

const { backend } = setUpApp();

test("a guest gets each metro's number of public events for tonight and for now, in the metro's time zone", async () => {
  // One event each hour, so that some are tonight and others are not, whenever the test runs.
  const starts = Array.from({ length: 36 }, (_, hour) => hoursFromNow(hour - 5.5));
  const on = { starts_at: hoursFromNow(-1), ends_at: hoursFromNow(1) };
  await Promise.all(
    [
      ...starts.flatMap((starts_at) => [
        { city_key: 'brooklyn', starts_at },
        { city_key: 'seattle', starts_at },
      ]),
      { ...on, city_key: 'miami', status: 'cancelled' },
      { ...on, city_key: 'miami', visibility: 'private' },
      { ...on, city_key: 'miami', starts_at: hoursFromNow(-72), is_festival_hub: true },
    ].map((event) => insertEvent(backend, event)),
  );

  const countIn = (timeZone: string) => ({
    tonightCount: starts.filter((startTime) => isTonight({ startTime }, new Date(), timeZone)).length,
    happeningNowCount: 4,
  });
  expect(Object.fromEntries(await fetchGlobeCityActivity())).toEqual({
    'nyc-new-jersey': countIn('America/New_York'),
    seattle: countIn('America/Los_Angeles'),
    miami: { tonightCount: 0, happeningNowCount: 1 },
  });
});

test('screens share one response, and a screen that opens later starts with it', async () => {
  const open = () => renderHook(() => useGlobeCityActivity(true)).result;
  const [first, second] = [open(), open()];
  await waitFor(() => expect([first.current.status, second.current.status]).toEqual(['ready', 'ready']));
  expect(second.current.cityActivity).toBe(first.current.cityActivity);
  expect(open().current).toMatchObject({ status: 'ready', lastVerifiedAt: first.current.lastVerifiedAt });
});
