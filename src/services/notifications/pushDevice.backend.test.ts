/*
 * Checks that the push registration in the database follows the signed-in member, even after an
 * offline sign-out. The upkeep runs through the whole test on one device, so the steps build on
 * each other and their order matters.
 */
import { buildSettings } from '@config/build';
import { eventually } from '@dev/backend/testing/eventually';
import { setUpApp } from '@dev/testing/appBackend';
import { device } from '@dev/testing/device';

import { signedOutResolvedSession, signedOutUnconfirmedSession } from '@/core/session/authSession';
import { setAuthSession } from '@/core/session/sessionStore';

import { deactivateCurrentNotificationDevice, startPushDeviceUpkeep } from './pushDevice';

const app = setUpApp();
let stop = () => {};

beforeAll(() => {
  buildSettings.pushProjectId = 'project';
  stop = startPushDeviceUpkeep();
});
afterAll(() => stop());

const registeredFor = () =>
  app.backend.sql('select user_id, is_active from notification_devices where expo_push_token = $1', [
    device.push.token,
  ]);

test('a device gets only the signed-in member’s pushes, and none after sign-out', async () => {
  await app.signInNewMember();
  // This round trip gives the upkeep time to register the device, which it must not do without
  // permission.
  await app.backend.sql('select 1');
  expect(await registeredFor()).toEqual([]);

  device.push.permission = 'granted';
  const ana = await app.signInNewMember();
  await eventually(async () => expect(await registeredFor()).toEqual([{ user_id: ana.id, is_active: true }]));
  await deactivateCurrentNotificationDevice();
  await app.signOut();
  expect(await registeredFor()).toEqual([{ user_id: ana.id, is_active: false }]);

  const ben = await app.signInNewMember();
  await eventually(async () => expect(await registeredFor()).toEqual([{ user_id: ben.id, is_active: true }]));

  // After an offline sign-out, the device is deregistered when the connection is back.
  app.goOffline();
  // Offline, the database can't be told. The registration stays on the device, and Ben's row stays
  // active.
  await deactivateCurrentNotificationDevice();
  await app.signOut();
  expect(await registeredFor()).toEqual([{ user_id: ben.id, is_active: true }]);
  app.goOnline();
  // Coming back from the background triggers the upkeep again.
  const returnToApp = () => {
    device.setAppState('background');
    device.setAppState('active');
  };

  // Until the backend client confirms the sign-out, the device stays registered.
  device.requests = [];
  // No owner, but not resolved either: the upkeep must not take this for a sign-out, so no request
  // may go out.
  setAuthSession(signedOutUnconfirmedSession);
  returnToApp();
  await app.backend.sql('select 1');
  expect(device.requests).toEqual([]);

  setAuthSession(signedOutResolvedSession);
  returnToApp();
  await eventually(async () =>
    expect(await registeredFor()).toEqual([{ user_id: ben.id, is_active: false }]),
  );
});
