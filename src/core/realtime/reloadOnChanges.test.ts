import { SECOND_MS } from '../time/durations';
import { reloadOnChanges } from './reloadOnChanges';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

test('the first read happens at once if the feed is already live', () => {
  const read = jest.fn();
  const feed = (_onNews: () => void, onListening: () => void) => {
    onListening();
    return () => undefined;
  };
  const leave = reloadOnChanges(feed, read, { quietMs: 500, longestMs: 5 * SECOND_MS });
  expect(read).toHaveBeenCalledTimes(1);
  jest.advanceTimersByTime(60 * SECOND_MS);
  expect(read).toHaveBeenCalledTimes(1);
  leave();
});

test.each([
  ['after the feed is connected', SECOND_MS, 1],
  ['before a slow feed is connected, and the second one after that', 20 * SECOND_MS, 2],
  ['before a very slow feed is connected, and the second one a minute later', 90 * SECOND_MS, 2],
])('the first read happens %s', (_, liveAfterMs, reads) => {
  const read = jest.fn();
  const feed = (_onNews: () => void, onListening: () => void) => {
    const joining = setTimeout(onListening, liveAfterMs);
    return () => clearTimeout(joining);
  };
  const leave = reloadOnChanges(feed, read, { quietMs: 500, longestMs: 5 * SECOND_MS });

  jest.advanceTimersByTime(61 * SECOND_MS);
  expect(read).toHaveBeenCalledTimes(reads);
  leave();
});
