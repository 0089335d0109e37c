import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';

import { saveTravelModeCanonical } from './saveTravelMode';

const app = setUpApp();

const MIAMI = {
  isActive: true,
  city: 'Miami',
  cityKey: 'miami',
  startDate: '2090-06-10',
  endDate: '2090-06-14',
  clientMutationId: 'first',
};
const TORONTO = { ...MIAMI, city: 'Toronto', cityKey: 'toronto', state: 'ON', clientMutationId: 'second' };

const readTrip = async (userId: string) =>
  (
    await app.backend.sql('select travel_city, travel_revision from fan_passports where user_id = $1', [
      userId,
    ])
  )[0];

test('saving the same trip again changes nothing, saving an outdated trip returns the stored one, and turning travel mode off clears the trip', async () => {
  const { id } = await app.signInNewMember();
  await saveTravelModeCanonical(MIAMI);

  expect(await saveTravelModeCanonical(MIAMI)).toMatchObject({
    data: { saved: true, travelMode: { revision: 1, timeZone: 'America/New_York' } },
  });
  expect(await saveTravelModeCanonical(TORONTO)).toMatchObject({
    data: { saved: false, staleRejected: true, travelMode: { city: 'Miami', state: undefined, revision: 1 } },
  });
  expect(await readTrip(id)).toEqual({ travel_city: 'Miami', travel_revision: 1 });

  await saveTravelModeCanonical({ isActive: false, revision: 2, clientMutationId: 'off' });
  expect(await readTrip(id)).toEqual({ travel_city: null, travel_revision: 2 });
});

test('an error that names the procedure but refuses access does not cause a direct write', async () => {
  await app.signInNewMember();
  const refusal = { code: '42501', message: 'permission denied for function save_my_travel_mode' };
  device.interceptNextRequest('save_my_travel_mode', async () => Response.json(refusal, { status: 403 }));

  expect(await saveTravelModeCanonical(MIAMI)).toMatchObject({ error: { code: 'RLS_DENIED' } });
  expect(device.countRequests('fan_passports')).toBe(0);
});

test.each([['2090-06-09'], ['2091-06-12'], ['2090-02-30'], [null]])(
  'the server refuses the end date %s',
  async (endDate) => {
    const { client } = await app.backend.createMember();
    const { error } = await client.rpc('save_my_travel_mode', {
      p_trip: { enabled: true, city: 'Miami', start_date: '2090-06-10', end_date: endDate },
    });

    expect(error?.message).toBe('travel_dates_invalid');
  },
);
