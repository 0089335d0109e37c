import { device } from '@dev/testing/device';

import { MINUTE_MS } from '../time/durations';
import { subscribeToReturnAfterAbsence } from './foreground';

test('reports a return after at least half an hour, counted from when the app became inactive', () => {
  jest.useFakeTimers();
  const returned = jest.fn();
  const unsubscribe = subscribeToReturnAfterAbsence(returned);
  const leaveFor = (minutes: number) => {
    device.setAppState('inactive');
    jest.advanceTimersByTime((minutes * MINUTE_MS) / 2);
    device.setAppState('background');
    jest.advanceTimersByTime((minutes * MINUTE_MS) / 2);
    device.setAppState('active');
  };

  leaveFor(29);
  leaveFor(29);
  expect(returned).not.toHaveBeenCalled();
  leaveFor(30);
  expect(returned).toHaveBeenCalledTimes(1);

  unsubscribe();
  jest.useRealTimers();
});
