import { act, renderHook } from '@testing-library/react-native';

import { useReadingPlace } from './useReadingPlace';

const HEADER_HEIGHT = 600;

test('news at the start of a feed waits until the member has scrolled back to the header', () => {
  const feed = (rows: string, subject = 'nearby', isComplete = true) => ({
    rows: rows.split(' '),
    keyOf: (row: string) => row[0] ?? '',
    subject,
    isComplete,
  });
  const { result, rerender } = renderHook(useReadingPlace<string>, {
    initialProps: feed('b', 'nearby', false),
  });
  const shown = () => result.current.rows.join(' ');
  const scrollTo = (y: number) =>
    act(() => result.current.onScroll({ nativeEvent: { contentOffset: { y } } } as never));
  act(() => result.current.onHeaderLayout({ nativeEvent: { layout: { height: HEADER_HEIGHT } } } as never));

  // The first rows may still arrive in any order.
  scrollTo(HEADER_HEIGHT + 1);
  rerender(feed('a b c d'));
  expect(shown()).toBe('a b c d');

  scrollTo(HEADER_HEIGHT + 2);
  rerender(feed('new c a liked d older'));
  expect(shown()).toBe('a c d older');

  scrollTo(HEADER_HEIGHT);
  expect(shown()).toBe('new c a liked d older');

  scrollTo(HEADER_HEIGHT + 1);
  rerender(feed('x y', 'music'));
  expect(shown()).toBe('x y');
});

test('another city ends the reading, also if the member then returns to the first city', () => {
  const feed = (subject: string) => ({ rows: ['a', 'b'], keyOf: String, subject, isComplete: true });
  const { result, rerender } = renderHook(useReadingPlace<string>, { initialProps: feed('new-york') });
  act(() => result.current.onScroll({ nativeEvent: { contentOffset: { y: 1 } } } as never));
  expect(result.current.isReading).toBe(true);
  rerender(feed('miami'));
  rerender(feed('new-york'));
  expect(result.current.isReading).toBe(false);
});
