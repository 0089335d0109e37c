import { correctClock, currentTime, onClockCorrected } from './clock';
import { HOUR_MS, MINUTE_MS, SECOND_MS } from './durations';

const NOW = Date.parse('2026-12-31T23:58:00.400Z');

/**
 * Simulates a response that the backend sends at `NOW` (in whole seconds) to a device whose clock is wrong by `offMs`.
 * Returns the error that remains after the correction.
 */
function askWithClockOff(offMs: number, waitMs = 300): number {
  jest.setSystemTime(NOW + offMs);
  correctClock(new Date(NOW).toUTCString(), Date.now() - waitMs);
  return currentTime() - NOW;
}

beforeAll(() => jest.useFakeTimers());

test.each([-HOUR_MS, -5 * MINUTE_MS, -25 * SECOND_MS, 5 * MINUTE_MS, 400 * 24 * HOUR_MS])(
  'a clock that is wrong by %d ms is corrected, and this is reported only once',
  (offMs) => {
    askWithClockOff(0);
    const hear = jest.fn();
    const stop = onClockCorrected(hear);
    expect(Math.abs(askWithClockOff(offMs))).toBeLessThan(2 * SECOND_MS);
    expect(Math.abs(askWithClockOff(offMs))).toBeLessThan(2 * SECOND_MS);
    expect(hear).toHaveBeenCalledTimes(1);
    stop();
  },
);

test('a correct clock stays unchanged after a slow response or one without a valid time', () => {
  askWithClockOff(0);
  const before = currentTime();
  askWithClockOff(0, 20 * SECOND_MS);
  correctClock(null, Date.now());
  correctClock('soon', Date.now());
  expect(currentTime()).toBe(before);
});
