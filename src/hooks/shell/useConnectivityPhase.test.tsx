import { act, renderHook } from '@testing-library/react-native';

import { device } from '@dev/testing/device';

import { useConnectivityPhase } from './useConnectivityPhase';

test('a restored connection is shown as restored until the screen acknowledges it', async () => {
  const { result } = renderHook(useConnectivityPhase);
  await act(async () => undefined);
  expect(result.current.phase).toBe('online');

  act(() => device.setOnline(false));
  act(() => result.current.acknowledge());
  await act(() => result.current.recheck());
  expect(result.current.phase).toBe('offline');

  device.isOnline = true;
  act(() => void result.current.recheck());
  expect(result.current.phase).toBe('reconnecting');
  await act(async () => undefined);
  expect(result.current.phase).toBe('restored');

  act(() => result.current.acknowledge());
  expect(result.current.phase).toBe('online');
});
