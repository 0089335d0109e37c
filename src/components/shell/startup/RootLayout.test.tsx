import { act, render } from '@testing-library/react-native';

import { startPushDeviceUpkeep } from '@/services/notifications/pushDevice';

import { RootLayout } from './RootLayout';

jest.mock('./RootLayoutNav', () => ({ RootLayoutNav: () => null }));
jest.mock('@/services/notifications/pushDevice');
jest.mock('@/services/shell/startup/initializeRuntime');

it('keeps the push registration up to date even if nobody is signed in, because it may belong to a member who signed out offline', async () => {
  jest.useFakeTimers();
  render(<RootLayout />);
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(startPushDeviceUpkeep).toHaveBeenCalledTimes(1);
});
