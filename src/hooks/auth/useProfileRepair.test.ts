import { act, renderHook } from '@testing-library/react-native';

import { ANA_ID, setSignedInUser } from '@dev/testing/session';
import { initI18n } from '@i18n/i18n';

import { useProfileRepair } from './useProfileRepair';

const mockRouter = { replace: jest.fn() };
jest.mock('expo-router', () => ({ useRouter: () => mockRouter }));

test('if the account changes during a repair, the screen stays open and offers a retry after the timeout', async () => {
  await initI18n('en');
  jest.useFakeTimers();
  setSignedInUser(ANA_ID);
  const { result } = renderHook(() => useProfileRepair());
  setSignedInUser(null);

  await act(() => jest.advanceTimersByTimeAsync(14_000));
  expect(result.current.isRunning).toBe(true);
  await act(() => jest.advanceTimersByTimeAsync(1000));
  expect(result.current).toMatchObject({ isRunning: false, phase: 'timeout' });
  expect(mockRouter.replace).not.toHaveBeenCalled();
});
