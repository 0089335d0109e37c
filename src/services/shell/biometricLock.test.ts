import { device } from '@dev/testing/device';
import { ANA_ID, setSignedInUser } from '@dev/testing/session';

import { DAY_MS } from '@/core/time/durations';
import {
  setBiometricLockOnOpen,
  setBiometricUnlockEnabled,
} from '@/services/auth/biometrics/biometricSettings';
import {
  grantBiometricSessionUnlock,
  revokeBiometricSessionUnlock,
} from '@/services/auth/biometrics/biometricUnlock';

import { evaluateBiometricLock } from './biometricLock';

beforeEach(() => {
  device.storage.clear();
  revokeBiometricSessionUnlock();
  setSignedInUser(ANA_ID);
});
afterEach(() => jest.useRealTimers());

test('the app locks only for a member who turned the lock on, and an unlock expires after a day', async () => {
  await setBiometricUnlockEnabled(true, ANA_ID);
  expect(await evaluateBiometricLock(ANA_ID)).toBe('unlocked');

  await setBiometricLockOnOpen(true);
  revokeBiometricSessionUnlock();
  expect(await evaluateBiometricLock(ANA_ID)).toBe('background_timeout');
  grantBiometricSessionUnlock(ANA_ID);
  expect(await evaluateBiometricLock(ANA_ID)).toBe('unlocked');

  jest.useFakeTimers({ now: Date.now() + DAY_MS + 1 });
  expect(await evaluateBiometricLock(ANA_ID)).toBe('idle_timeout');
});

test('the lock’s check returns null if the member has signed out in the meantime', async () => {
  const verdict = evaluateBiometricLock(ANA_ID);
  setSignedInUser(null);
  expect(await verdict).toBeNull();
});
