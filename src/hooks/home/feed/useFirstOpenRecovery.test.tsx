import { act, renderHook } from '@testing-library/react-native';

import { useFirstOpenRecovery } from './useFirstOpenRecovery';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('a city that fails to load is retried once, and not again when the view is opened later', async () => {
  const retry = jest.fn(() => Promise.reject(new Error('offline')));
  const open = () =>
    renderHook(() =>
      useFirstOpenRecovery({
        scope: 'miami',
        cityKey: 'miami',
        target: 'primary',
        loadError: 'offline',
        retry,
      }),
    );

  const first = open();
  expect(first.result.current).toBe(true);
  await act(() => jest.advanceTimersByTimeAsync(10));
  expect(first.result.current).toBe(false);
  first.unmount();

  expect(open().result.current).toBe(false);
  await act(() => jest.advanceTimersByTimeAsync(10_000));
  expect(retry).toHaveBeenCalledTimes(1);
});
