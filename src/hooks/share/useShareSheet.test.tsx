import { act, renderHook } from '@testing-library/react-native';

import type { ShareSheetRequest } from '@/stores/share/useEventShareSheetStore';

import { useShareSheet } from './useShareSheet';

jest.mock('@/platform/sharing/share', () => ({ presentShareSheet: () => new Promise(() => undefined) }));

const REQUEST: ShareSheetRequest = {
  entity: {
    entityType: 'venue',
    entityId: 'loft',
    title: 'Loft',
    canonicalUrl: 'https://oravine.app/place/loft',
  },
  source: 'event_detail',
  intent: 'share',
};

it('the member can share again even if the phone never reports that the share sheet was closed', () => {
  jest.useFakeTimers();
  const { result } = renderHook(() => useShareSheet(REQUEST));

  act(() => void result.current.share('native'));
  expect(result.current.busyDestination).toBe('native');
  act(() => jest.advanceTimersByTime(5000));
  expect(result.current.busyDestination).toBeNull();
});
