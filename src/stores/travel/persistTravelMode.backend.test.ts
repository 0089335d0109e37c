/*
 * Runs travel mode saves against a test backend, with a second client of the same member playing
 * another device. The tests cover lost connections, competing changes and refused trips, and
 * compare the trip stored on the device with the city that the server holds. Each starts from a
 * Miami trip that both sides agree on.
 */
import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';
import { t } from '@i18n/i18n';

import { addDaysToDayKey, getCalendarDayKey } from '@/core/time/calendarDays';
import { mapTravelModeToSaveMyTravelModePayload } from '@/domain/travel/travelModeBackend';

import { refreshProfileOnReturn } from '../profile/refreshOnReturn';
import { useProfileStore } from '../profile/useProfileStore';
import { useAppToastStore } from '../shell/useAppToastStore';
import { getStoredTravelMode, persistTravelMode, turnOffTravelMode } from './persistTravelMode';
import { startTravelModeRetry } from './travelModeRetry';

const app = setUpApp();
/**
 * The trip starts five days from now, so that it lies in the future whenever the tests run.
 */
const startDate = addDaysToDayKey(getCalendarDayKey(Date.now()), 5);
const MIAMI = {
  isActive: true,
  city: 'Miami',
  cityKey: 'miami',
  startDate,
  endDate: addDaysToDayKey(startDate, 3),
};
const BOSTON = { ...MIAMI, city: 'Boston', cityKey: 'boston' };

async function signInTraveller() {
  // The stores outlive a single test, so the previous member's profile has to go before the next
  // one signs in.
  await useProfileStore.getState().clearProfileOnLogout();
  const member = await app.signInNewMember();
  await app.backend
    .service()
    .from('profiles')
    .upsert({ id: member.id, display_name: 'Robin' })
    .throwOnError();
  // Without a loaded profile there is no stored trip to build on, and the save below would end as
  // "profile_missing".
  await useProfileStore.getState().reloadProfile();
  expect(await persistTravelMode(MIAMI)).toEqual({ ok: true, synced: true });

  const readServerCity = async () =>
    (
      await app.backend.sql<{ city: string | null }>(
        'select travel_city as city from fan_passports where user_id = $1',
        [member.id],
      )
    )[0]?.city;
  return { member, readServerCity };
}

// The turn-off has to survive a profile reload while the server still has the old trip.
test('a trip that was turned off without a connection stays off, and the backend is told at the next return to the app', async () => {
  const { readServerCity } = await signInTraveller();
  app.goOffline();
  const stop = startTravelModeRetry();
  expect(await turnOffTravelMode()).toEqual({ ok: true, synced: false });

  device.isOnline = true;
  // The server still answers with the active Miami trip here, which must not replace the pending
  // turn-off.
  await useProfileStore.getState().reloadProfile();
  expect([getStoredTravelMode()?.isActive, await readServerCity()]).toEqual([false, 'Miami']);

  device.setAppState('background');
  device.setAppState('active');
  // The pending revision must be cleared too, since turnOffTravelMode treats an inactive trip that
  // still has one as a retry.
  await eventually(() =>
    expect(getStoredTravelMode()).toMatchObject({
      isActive: false,
      syncStatus: 'synced',
      pendingOffRevision: undefined,
    }),
  );
  expect(await readServerCity()).toBeNull();
  stop();
});

test('a trip that another device turned off ends here on the next return to the app', async () => {
  const { member } = await signInTraveller();
  const openOwnProfile = useProfileStore.getState().loadProfile;
  await openOwnProfile();
  const stop = refreshProfileOnReturn();
  // Written straight to the backend, so this device's store knows nothing of the change until it
  // refreshes.
  await member.client
    .rpc('save_my_travel_mode', {
      p_trip: mapTravelModeToSaveMyTravelModePayload({ isActive: false, revision: 7 }),
    })
    .throwOnError();

  device.setAppState('background');
  device.setAppState('active');
  await eventually(() => expect(getStoredTravelMode()).toMatchObject({ isActive: false }));
  // Opening the profile once more must not bring the ended trip back.
  await openOwnProfile();
  expect(getStoredTravelMode()).toMatchObject({ isActive: false });
  stop();
});

test('a longer stay is applied to the destination that another device has chosen', async () => {
  const { member, readServerCity } = await signInTraveller();
  // Revision 7 outranks the next save from this device, which the backend then rejects as stale.
  await member.client
    .rpc('save_my_travel_mode', {
      p_trip: mapTravelModeToSaveMyTravelModePayload({ ...BOSTON, revision: 7 }),
    })
    .throwOnError();

  const endDate = addDaysToDayKey(startDate, 9);
  // The first attempt is rejected and the reload brings in Boston. Compared with the earlier Miami
  // trip, the draft changed only the end date, from day 3 to day 9 after the start, so that edit
  // is moved onto Boston and saved again.
  expect(await persistTravelMode({ ...MIAMI, endDate })).toEqual({ ok: true, synced: true });
  expect(getStoredTravelMode()).toMatchObject({ city: 'Boston', startDate, endDate });
  expect(await readServerCity()).toBe('Boston');
});

// Neither change is carried over to the newer trip: a different destination conflicts with it, and
// a turn-off is never rebased.
test.each([
  ['another destination', () => persistTravelMode({ ...MIAMI, city: 'Chicago', cityKey: 'chicago' })],
  ['a turn-off', turnOffTravelMode],
])('if %s is refused as outdated, it counts as failed and the newer trip is shown', async (_name, change) => {
  const { member } = await signInTraveller();
  await member.client
    .rpc('save_my_travel_mode', {
      p_trip: mapTravelModeToSaveMyTravelModePayload({ ...BOSTON, revision: 7 }),
    })
    .throwOnError();

  expect(await change()).toMatchObject({ ok: false, message: 'stale' });
  expect(getStoredTravelMode()).toMatchObject({ isActive: true, city: 'Boston' });
});

// The resend doesn't rebase the longer stay onto Boston, so the edit is lost and a toast has to
// say so.
test('when an offline save is sent after a newer change on another device, the member is told', async () => {
  const { member } = await signInTraveller();
  app.goOffline();
  await persistTravelMode({ ...MIAMI, endDate: addDaysToDayKey(startDate, 9) });
  device.isOnline = true;
  await member.client
    .rpc('save_my_travel_mode', {
      p_trip: mapTravelModeToSaveMyTravelModePayload({ ...BOSTON, revision: 7 }),
    })
    .throwOnError();

  // Started only now, so that the resend can't reach the backend before the other device's change.
  const stop = startTravelModeRetry();
  await eventually(() => expect(useAppToastStore.getState().message).toBe(t('travelMode.save.stale')));
  expect(getStoredTravelMode()?.city).toBe('Boston');
  stop();
});

test('an edit that was made during a save is not overwritten by the save’s response', async () => {
  const { readServerCity } = await signInTraveller();
  // The backend has already accepted the longer Miami stay when Boston is chosen, but its answer
  // is held back until Boston is saved. Only one request is intercepted, so the Boston save runs
  // normally.
  device.interceptNextRequest('save_my_travel_mode', async (send) => {
    const answer = await send();
    await persistTravelMode(BOSTON);
    return answer;
  });

  await persistTravelMode({ ...MIAMI, endDate: addDaysToDayKey(startDate, 9) });
  // The late answer belongs to a trip that is no longer the stored one, so it must be ignored.
  expect([getStoredTravelMode()?.city, await readServerCity()]).toEqual(['Boston', 'Boston']);
});

test('an invalid trip does not change the stored one', async () => {
  await signInTraveller();
  // The end date is one day before the start. The draft is stored before it is sent, so the
  // refusal has to put the Miami trip back, including its synced status.
  expect(await persistTravelMode({ ...BOSTON, endDate: addDaysToDayKey(startDate, -1) })).toMatchObject({
    ok: false,
  });
  expect(getStoredTravelMode()).toMatchObject({ city: 'Miami', syncStatus: 'synced' });
});
