import { act, renderHook } from '@testing-library/react-native';
import { useIsFocused } from 'expo-router';
import { Dimensions, type View } from 'react-native';

import { SECOND_MS } from '@/core/time/durations';

import { useQuietArrival } from './useQuietArrival';

jest.mock('expo-router', () => ({ useIsFocused: jest.fn() }));

type Props = { isAwaited: boolean; refreshing?: boolean; isFocused?: boolean };

const below = Dimensions.get('window').height;

test.each([
  { when: 'soon', arrivesAfter: 1, drawn: [{}], mayShow: true },
  { when: 'late', drawn: [{}], mayShow: false },
  { when: 'late, below the screen', top: below, drawn: [{}], mayShow: true },
  { when: 'late, and then the page is refreshed', drawn: [{}, { refreshing: true }], mayShow: true },
  {
    when: 'late, and then the page is refreshed and loads it again',
    drawn: [{}, { refreshing: true, isAwaited: true }],
    mayShow: true,
  },
  { when: 'late, and then another screen covers the page', drawn: [{}, { isFocused: false }], mayShow: true },
  { when: 'late, while another screen covers the page', drawn: [{ isFocused: false }], mayShow: true },
])(
  'if content arrives $when, the page shows it: $mayShow',
  ({ arrivesAfter = 3, top = 100, drawn, mayShow }) => {
    jest.useFakeTimers();
    const place: Pick<View, 'measureInWindow'> = { measureInWindow: (tell) => tell(0, top, 390, 60) };
    const ref = { current: place as View };
    const { result, rerender } = renderHook(
      ({ isAwaited, refreshing = false, isFocused = true }: Props) => {
        jest.mocked(useIsFocused).mockReturnValue(isFocused);
        return useQuietArrival(isAwaited, { ref, refreshing });
      },
      { initialProps: { isAwaited: false } },
    );
    rerender({ isAwaited: true });
    act(() => jest.advanceTimersByTime(arrivesAfter * SECOND_MS));
    for (const props of drawn) rerender({ isAwaited: false, ...props });
    rerender({ isAwaited: false });
    expect(result.current).toBe(mayShow);

    // Content that is already shown stays while it is reloaded.
    rerender({ isAwaited: true });
    act(() => jest.advanceTimersByTime(3 * SECOND_MS));
    expect(result.current).toBe(mayShow);
  },
);
