import { renderHook, waitFor } from '@testing-library/react-native';
import type * as Location from 'expo-location';

import { device } from '@dev/testing/device';

import { useLocationFallbackState } from './useLocationFallbackState';

const mockPhone = { dialogs: 0 };

/** A system dialog puts the app into the background, so closing the dialog counts as a return to the app. */
async function mockRefuseDialog(): Promise<never> {
  mockPhone.dialogs += 1;
  device.setAppState('background');
  setTimeout(() => device.setAppState('active'), 5);
  throw new Error('Location request failed due to unsatisfied device settings');
}

jest.mock('@/platform/location/location', () => jest.requireActual('@/platform/location/location'));
jest.mock('expo-location', () => ({
  ...jest.requireActual<typeof Location>('expo-location'),
  getForegroundPermissionsAsync: async () => ({ granted: true, status: 'granted', canAskAgain: true }),
  hasServicesEnabledAsync: async () => true,
  getLastKnownPositionAsync: async () => null,
  // Behaves like an Android phone that uses only GPS.
  getCurrentPositionAsync: async ({ mayShowUserSettingsDialog = true }: Location.LocationOptions) =>
    mayShowUserSettingsDialog
      ? mockRefuseDialog()
      : { coords: { latitude: 25.77, longitude: -80.19 }, timestamp: Date.now() },
}));

test('a phone that uses only GPS returns its position, without a dialog asking for better accuracy', async () => {
  const { result } = renderHook(() => useLocationFallbackState());
  await waitFor(() =>
    expect(result.current).toMatchObject({ isLoading: false, context: { coordinates: { latitude: 25.77 } } }),
  );
  expect(mockPhone.dialogs).toBe(0);
});
