import { act, renderHook } from '@testing-library/react-native';

import { replaceRemoteFeatureFlags } from '@/core/flags/remoteFlags';

import { useActiveMajorEvent, useIsMajorEventActive } from './useActiveMajorEvent';

afterEach(() => jest.useRealTimers());

test('the featured event is withdrawn when a remote flag archives it', () => {
  jest.useFakeTimers({ now: new Date('2027-01-20T12:00:00Z') });
  const { result } = renderHook(() => [useActiveMajorEvent(), useIsMajorEventActive('super_bowl_lxi')]);
  expect(result.current).toMatchObject([{ event: { id: 'super_bowl_lxi' }, entryPointsEnabled: true }, true]);

  act(() => replaceRemoteFeatureFlags(new Map([['super_bowl_lxi_force_archived', true]])));
  expect(result.current).toEqual([{ event: null, entryPointsEnabled: false }, false]);
});
