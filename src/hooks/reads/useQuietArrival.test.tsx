import { act, renderHook } from '@testing-library/react-native';
import { useIsFocused } from 'expo-router';
import { Dimensions, type View } from 'react-native';

import { SECOND_MS } from '@/core/time/durations';

import { useQuietArrival } from './useQuietArrival';

jest.mock('expo-router', () => ({ useIsFocused: jest.fn() }));

type Props = { isAwaited: boolean; refreshing?: boolean; isFocused?: boolean };

const below = Dimensions.get('window').height;

test.each([
  { arrivesAfter: 1, top: 100, later: {}, mayShow: true },
  { arrivesAfter: 3, top: 100, later: {}, mayShow: false },
  { arrivesAfter: 3, top: below, later: {}, mayShow: true },
  { arrivesAfter: 3, top: 100, later: { refreshing: true }, mayShow: true },
  { arrivesAfter: 3, top: 100, later: { isFocused: false }, mayShow: true },
])(
  'an answer after $arrivesAfter s in a part at $top, then $later',
  ({ arrivesAfter, top, later, mayShow }) => {
    jest.useFakeTimers();
    const place: Pick<View, 'measureInWindow'> = { measureInWindow: (tell) => tell(0, top, 390, 60) };
    const ref = { current: place as View };
    const { result, rerender } = renderHook(
      ({ isAwaited, refreshing = false, isFocused = true }: Props) => {
        jest.mocked(useIsFocused).mockReturnValue(isFocused);
        return useQuietArrival(isAwaited, { ref, refreshing });
      },
      { initialProps: { isAwaited: true } },
    );
    act(() => jest.advanceTimersByTime(arrivesAfter * SECOND_MS));
    rerender({ isAwaited: false });
    rerender({ isAwaited: false, ...later });
    rerender({ isAwaited: false });
    expect(result.current).toBe(mayShow);
  },
);
