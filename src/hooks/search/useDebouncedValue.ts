import { useEffect, useState } from 'react';

const DEFAULT_DELAY_MS = 300;

/** The value as it stood once it had stopped changing for the delay. The first value is answered at once. */
export function useDebouncedValue<T>(value: T, delayMs = DEFAULT_DELAY_MS): T {
  const [settled, setSettled] = useState(value);
  useEffect(() => {
    const timer = setTimeout(() => setSettled(value), delayMs);
    return () => clearTimeout(timer);
  }, [value, delayMs]);
  return settled;
}
