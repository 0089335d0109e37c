import { act, render, screen } from '@testing-library/react-native';
import { memo } from 'react';
import { Text } from 'react-native';

import { MINUTE_MS } from '@/core/time/durations';

import { useClockTexts } from './useClockTexts';

const draws: string[] = [];

const Row = memo(function Row({ startsAt }: { startsAt: string }) {
  const { formatEventTime } = useClockTexts();
  draws.push(startsAt);
  return <Text>{formatEventTime(startsAt, { timeZone: 'America/New_York' })}</Text>;
});

const TONIGHT = '2027-01-01T03:00:00Z';
const AFTER_MIDNIGHT = '2027-01-01T05:30:00Z';
const NEXT_WEEK = '2027-01-08T00:00:00Z';

test('after midnight, a list re-renders only the rows whose text has changed, such as "Tomorrow" to "Today"', () => {
  jest.useFakeTimers({ now: new Date('2027-01-01T04:57:30Z') });
  render(
    <>
      <Row startsAt={TONIGHT} />
      <Row startsAt={AFTER_MIDNIGHT} />
      <Row startsAt={NEXT_WEEK} />
    </>,
  );
  expect(screen.getByText(/^Today · 10:00/)).toBeTruthy();
  expect(screen.getByText(/^Tomorrow · 12:30/)).toBeTruthy();

  draws.length = 0;
  act(() => jest.advanceTimersByTime(2 * MINUTE_MS));
  expect(draws).toEqual([]);

  act(() => jest.advanceTimersByTime(3 * MINUTE_MS));
  expect(screen.getByText(/^Today · 12:30/)).toBeTruthy();
  expect(screen.getByText(/^Thu, Dec 31 · 10:00/)).toBeTruthy();
  expect(draws).toEqual([TONIGHT, AFTER_MIDNIGHT]);
});
