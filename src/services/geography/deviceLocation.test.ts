/*
 * Tests how the device's position is obtained, using a simulated location platform and fake
 * timers. The cases cover the age limit of a cached position, the status given for each kind of
 * failure, when the permission prompt may appear, and the stricter rules for a check-in.
 */
import { buildFix, deviceLocation, placeDeviceAt, resetDeviceLocation } from '@dev/testing/deviceLocation';

import {
  getCheckInDeviceCoordinates,
  getCurrentDeviceCoordinates,
  getCurrentDeviceLocation,
} from './deviceLocation';
import { requestForegroundLocationForOnboarding } from './locationPermission';

const HERE = { latitude: 25.77, longitude: -80.19 };
const EARLIER = { latitude: 40.7, longitude: -74 };

jest.useFakeTimers();
afterEach(resetDeviceLocation);

// Exactly ten minutes is still accepted, and one millisecond more is not. An age of -1 puts the
// fix in the future, which also leads to a new request.
test.each([
  [600_000, EARLIER],
  [600_001, HERE],
  [-1, HERE],
])('a cached position %d ms old gives %j', async (age, expected) => {
  placeDeviceAt(HERE);
  deviceLocation.lastKnownFix = buildFix(EARLIER, Date.now() - age);
  expect(await getCurrentDeviceCoordinates()).toMatchObject(expected);
});

test.each([
  ['unavailable', () => new Promise<never>(() => undefined)],
  ['services_disabled', () => Promise.reject(new Error('Location services are disabled'))],
  ['transient_error', () => Promise.reject(new Error('Busy'))],
])('a request that hangs or fails ends as %s', async (status, requestFix) => {
  placeDeviceAt(HERE);
  deviceLocation.requestFix = requestFix;
  const result = getCurrentDeviceLocation();
  // Ten seconds is the timeout of a position request, so this ends the request that never settles.
  // The other two have already been rejected by then.
  await jest.advanceTimersByTimeAsync(10_000);
  expect(await result).toEqual({ status, coordinates: null });
});

test('reading the position never prompts, and neither does asking again after a final refusal', async () => {
  expect((await getCurrentDeviceLocation()).status).toBe('permission_denied');
  deviceLocation.permission = { status: 'denied', canAskAgain: false, accuracy: 'unknown' };
  expect(await requestForegroundLocationForOnboarding()).toEqual({ status: 'denied', canAskAgain: false });
  expect(deviceLocation.promptCount).toBe(0);
});

test('a check-in does not accept a cached or approximate position', async () => {
  placeDeviceAt(HERE);
  // An ordinary read could return this cached position. The check-in must ask for a new one and
  // get HERE.
  deviceLocation.lastKnownFix = buildFix(EARLIER);
  expect(await getCheckInDeviceCoordinates()).toMatchObject(HERE);
  deviceLocation.permission = { status: 'granted', canAskAgain: true, accuracy: 'approximate' };
  expect(await getCheckInDeviceCoordinates()).toBeNull();
});
