import { act, renderHook } from '@testing-library/react-native';

import { MINUTE_MS } from '@/core/time/durations';
import { buildEmptyProfileSkeleton } from '@/domain/profile/profileShape';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { useTravelMode } from './useTravelMode';

test('a trip ends at midnight at the destination, even on a day when the clocks go forward', () => {
  jest.useFakeTimers({ now: Date.parse('2030-03-10T23:58:30-04:00') });
  const travelMode = {
    isActive: true,
    city: 'Miami',
    cityKey: 'miami',
    startDate: '2030-03-08',
    endDate: '2030-03-10',
  };
  useProfileStore.setState({ profile: { ...buildEmptyProfileSkeleton('ana'), travelMode } });
  const { result } = renderHook(useTravelMode);

  act(() => jest.advanceTimersByTime(MINUTE_MS));
  expect(result.current.travelMode?.isActive).toBe(true);
  act(() => jest.advanceTimersByTime(MINUTE_MS));
  expect(result.current.travelMode?.isActive).toBe(false);
});
