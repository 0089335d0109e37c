import { useEffect, useReducer, useRef } from 'react';

import { formatEventTime, formatEventTimeParts, formatEventTimeShort } from '@/core/format/dateText';
import { subscribeToMinuteTicks } from '@/core/time/minuteTicker';

/** Remembers the time-dependent values that a component used in its last render. */
function createReadings() {
  const readings: { read: () => unknown; shown: string }[] = [];
  return {
    byClock<Value>(read: () => Value): Value {
      const value = read();
      readings.push({ read, shown: JSON.stringify(value) });
      return value;
    },
    haveChanged: () => readings.some(({ read, shown }) => JSON.stringify(read()) !== shown),
  };
}

/**
 * Gives a component its texts that depend on the time, such as "Tomorrow". The texts are computed again each minute.
 * The component re-renders only if one of them has changed. `byClock` does the same for any other value that JSON can
 * hold.
 */
export function useClockTexts() {
  const [, drawAgain] = useReducer((draws: number) => draws + 1, 0);
  const readings = createReadings();
  const drawn = useRef(readings);

  useEffect(() => {
    drawn.current = readings;
  });
  useEffect(
    () =>
      subscribeToMinuteTicks(() => {
        if (drawn.current.haveChanged()) drawAgain();
      }),
    [],
  );

  const { byClock } = readings;
  const follow =
    <Inputs extends unknown[], Value>(format: (...inputs: Inputs) => Value) =>
    (...inputs: Inputs) =>
      byClock(() => format(...inputs));
  return {
    byClock,
    formatEventTime: follow(formatEventTime),
    formatEventTimeParts: follow(formatEventTimeParts),
    formatEventTimeShort: follow(formatEventTimeShort),
  };
}
