import { act, renderHook } from '@testing-library/react-native';
import { useIsFocused } from 'expo-router';
import { Dimensions, type View } from 'react-native';

import { SECOND_MS } from '@/core/time/durations';

import { useQuietArrival } from './useQuietArrival';

jest.mock('expo-router', () => ({ useIsFocused: jest.fn() }));

type Props = { isAwaited: boolean; refreshing?: boolean; isFocused?: boolean };

const below = Dimensions.get('window').height;

test.each([
  { arrivesAfter: 1, top: 100, drawn: [{}], mayShow: true },
  { arrivesAfter: 3, top: 100, drawn: [{}], mayShow: false },
  { arrivesAfter: 3, top: below, drawn: [{}], mayShow: true },
  { arrivesAfter: 3, top: 100, drawn: [{}, { refreshing: true }], mayShow: true },
  { arrivesAfter: 3, top: 100, drawn: [{}, { isFocused: false }], mayShow: true },
  { arrivesAfter: 3, top: 100, drawn: [{ isFocused: false }], mayShow: true },
])(
  'an answer after $arrivesAfter s in a part at $top, drawn with $drawn',
  ({ arrivesAfter, top, drawn, mayShow }) => {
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
    for (const props of drawn) rerender({ isAwaited: false, ...props });
    rerender({ isAwaited: false });
    expect(result.current).toBe(mayShow);

    // Read again, what shows stays.
    rerender({ isAwaited: true });
    act(() => jest.advanceTimersByTime(3 * SECOND_MS));
    expect(result.current).toBe(mayShow);
  },
);
