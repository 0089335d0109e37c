import { device } from '@dev/testing/device';

import {
  grantBiometricSessionUnlock,
  resolveBiometricLockReason,
  watchBiometricBackgroundTime,
} from './biometricUnlock';

test('an unlock applies to one member, and expires after five minutes in the background', () => {
  jest.useFakeTimers();
  watchBiometricBackgroundTime();
  grantBiometricSessionUnlock('ana');
  expect(resolveBiometricLockReason('ben')).toBe('session_expired');

  const reasons = [299, 299, 301].map((seconds) => {
    device.setAppState('background');
    jest.advanceTimersByTime(seconds * 1000);
    device.setAppState('active');
    return resolveBiometricLockReason('ana');
  });
  expect(reasons).toEqual([null, null, 'background_timeout']);
});
