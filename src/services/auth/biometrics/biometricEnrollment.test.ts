import { device } from '@dev/testing/device';
import { ANA_ID, BEN_ID, setSignedInUser } from '@dev/testing/session';

import { showAppAlert } from '@/platform/feedback/alerts';

import { offerBiometricUnlockEnrollment } from './biometricEnrollment';
import { getBiometricPromptAsked, getBiometricUnlockEnabledForUser } from './biometricSettings';

jest.mock('@/platform/feedback/alerts', () => ({ showAppAlert: jest.fn() }));
const alerts = jest.mocked(showAppAlert);

async function accept() {
  alerts.mock.lastCall?.[2]?.at(-1)?.onPress?.();
  await new Promise(setImmediate);
}

beforeEach(() => {
  alerts.mockClear();
  device.storage.clear();
  device.secureStorage.clear();
  device.biometrics = { types: ['face'] };
  setSignedInUser(ANA_ID);
});

it('enrols the member who accepts, and never asks on this device again', async () => {
  await offerBiometricUnlockEnrollment(ANA_ID);
  await accept();
  expect(await getBiometricUnlockEnabledForUser(ANA_ID)).toBe(true);

  setSignedInUser(BEN_ID);
  await offerBiometricUnlockEnrollment(BEN_ID);
  expect(alerts).toHaveBeenCalledTimes(1);
});

it('makes no offer on a device without a sensor, but may make it later', async () => {
  device.biometrics = { types: [] };
  await offerBiometricUnlockEnrollment(ANA_ID);

  expect(alerts).not.toHaveBeenCalled();
  expect(await getBiometricPromptAsked()).toBe(false);
});

it.each([
  ['the check fails', () => (device.biometrics.error = 'user_cancel')],
  ['another member has signed in', () => setSignedInUser(BEN_ID)],
])('enrols nobody when %s', async (_, interfere) => {
  await offerBiometricUnlockEnrollment(ANA_ID);
  interfere();
  await accept();

  for (const userId of [ANA_ID, BEN_ID]) expect(await getBiometricUnlockEnabledForUser(userId)).toBe(false);
});
