import { act, screen } from '@testing-library/react-native';
import { renderRouter } from 'expo-router/testing-library';

import { device } from '@dev/testing/device';
import { deviceLocation } from '@dev/testing/deviceLocation';

import { LocationSettingsScreen } from './LocationSettingsScreen';

it("shows the new permission when the member returns from the system's settings", async () => {
  deviceLocation.permission = { status: 'denied', canAskAgain: false, accuracy: 'unknown' };
  renderRouter({ index: LocationSettingsScreen });
  expect(await screen.findByText(/^Not allowed/)).toBeTruthy();

  act(() => device.setAppState('background'));
  deviceLocation.permission = { status: 'granted', canAskAgain: true, accuracy: 'precise' };
  act(() => device.setAppState('active'));
  expect(await screen.findByText(/^Allowed/)).toBeTruthy();
});
