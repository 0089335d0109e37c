import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { router } from 'expo-router';

import { Dialog } from '@design/overlays/Dialog';
import { device } from '@dev/testing/device';
import { ANA_ID, setSignedInUser } from '@dev/testing/session';

import { enqueueAlert, useAlertQueue } from '@/platform/feedback/alertQueue';
import { showAppAlert } from '@/platform/feedback/alerts';
import { offerBiometricUnlockEnrollment } from '@/services/auth/biometrics/biometricEnrollment';
import { setBiometricLockOnOpen } from '@/services/auth/biometrics/biometricSettings';
import {
  isBiometricSessionUnlocked,
  revokeBiometricSessionUnlock,
} from '@/services/auth/biometrics/biometricUnlock';

import { BiometricUnlockGate } from './BiometricUnlockGate';

jest.mock('expo-router', () => ({ useSegments: () => ['(tabs)'], router: { dismissTo: jest.fn() } }));
jest.mock('@/platform/feedback/alerts', () => ({ showAppAlert: jest.fn() }));

it('locks the app until the sensor recognizes the member, and shows no dialog on top of the lock', async () => {
  device.biometrics = { types: ['face'] };
  setSignedInUser(ANA_ID);
  await offerBiometricUnlockEnrollment(ANA_ID);
  jest.mocked(showAppAlert).mock.lastCall?.[2]?.at(-1)?.onPress?.();
  await waitFor(() => expect(isBiometricSessionUnlocked(ANA_ID)).toBe(true));
  await setBiometricLockOnOpen(true);

  // Simulate a cold start, which always begins locked.
  revokeBiometricSessionUnlock();
  render(
    <BiometricUnlockGate>
      <Dialog title="You have a new message" onClose={() => undefined}>
        {null}
      </Dialog>
    </BiometricUnlockGate>,
  );
  const unlockButton = await screen.findByRole('button', { name: 'Unlock' });

  device.biometrics.error = 'authentication_failed';
  await act(async () => fireEvent.press(unlockButton));
  expect(screen.getByTestId('biometric-lock')).toBeTruthy();
  expect(screen.queryByText('You have a new message')).toBeNull();

  device.biometrics.error = undefined;
  await act(async () => fireEvent.press(unlockButton));
  expect(screen.queryByTestId('biometric-lock')).toBeNull();
  expect(screen.getByText('You have a new message')).toBeTruthy();

  // Lock the app again. The next member must not see the page or the alert of the one who left.
  act(() => revokeBiometricSessionUnlock());
  act(() => device.setAppState('background'));
  act(() => device.setAppState('active'));
  enqueueAlert('This event is full', undefined, [{ text: 'Join the waitlist' }]);
  fireEvent.press(await screen.findByRole('button', { name: 'Sign in again' }));
  expect(router.dismissTo).toHaveBeenCalledWith('/(tabs)');
  await waitFor(() => expect(useAlertQueue.getState().alerts).toEqual([]));
});
