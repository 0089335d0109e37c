import { act, renderHook, waitFor } from '@testing-library/react-native';

import { device } from '@dev/testing/device';
import { buildEvent } from '@dev/testing/fixtures/events';

import type { DiscoveryAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';

import { useSearchInventory } from './useSearchInventory';

const mockRead = jest.fn();
jest.mock('expo-router', () => ({ useIsFocused: () => true, useFocusEffect: jest.fn() }));
jest.mock('@/services/discovery/discoveryFoundation', () => ({
  getDiscoveryFoundation: () => mockRead(),
  peekDiscoveryFoundation: () => null,
}));

const ANCHOR = {
  hydrated: true,
  backendCityKey: 'miami',
  location: { cityKey: 'miami', displayName: 'Miami', timezone: 'America/New_York', revision: 1 },
} as DiscoveryAnchor;

test.each([
  ['returns older events', async () => ({ events: [buildEvent({ id: 'old' })], loadError: 'offline' }), 1],
  ['returns nothing', async () => ({ events: [], loadError: 'offline' }), 0],
  ['throws', () => Promise.reject(new Error('offline')), 0],
])(
  'if a read without a connection %s, the events are read again once the device is online',
  async (_, fail, shown) => {
    mockRead.mockImplementationOnce(fail);
    mockRead.mockResolvedValue({ events: [buildEvent({ id: 'new' })], loadError: null });
    device.setOnline(false);
    const { result } = renderHook(() => useSearchInventory(ANCHOR, { locationMode: 'active_city' }, true));
    await waitFor(() => expect(result.current.isLoading).toBe(false));
    expect(result.current.events).toHaveLength(shown);

    act(() => device.setOnline(true));
    await waitFor(() => expect(result.current.events).toMatchObject([{ id: 'new' }]));
  },
);
