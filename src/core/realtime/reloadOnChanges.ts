import { createDebounce } from '../async/debounce';
import { SECOND_MS } from '../time/durations';
import { subscribeToRetryTimes } from './reconnection';

type Feed = (onNews: () => void, onListening: () => void) => () => void;
type DebounceTimes = { quietMs: number; longestMs: number };

/** After this time, the first read no longer waits for the live connection. */
const LONGEST_SILENCE_MS = 5 * SECOND_MS;

/**
 * Reads data, and reads again whenever a feed reports changes:
 * - The first read waits until the feed is live, so that no change is missed in between. If that takes too long, it
 *   reads anyway.
 * - If the feed is already live for other listeners, the first read happens immediately.
 * - Later, it reads once after each burst of changes, and again when a lost connection is back.
 * - Until the feed is live, it reads each minute, because some networks block live connections and the backend limits
 *   their number.
 * Returns the function that stops this.
 */
export function reloadOnChanges(
  feed: Feed,
  read: () => void,
  { quietMs, longestMs }: DebounceTimes,
): () => void {
  const debounce = createDebounce(read, quietMs, longestMs);
  const silence = setTimeout(debounce.touch, LONGEST_SILENCE_MS);
  const stopPolling = subscribeToRetryTimes(debounce.touch);
  const endWait = () => {
    clearTimeout(silence);
    stopPolling();
  };
  let isJoining = true;
  const leave = feed(debounce.touch, () => {
    endWait();
    if (isJoining) read();
    else debounce.touch();
  });
  isJoining = false;
  return () => {
    endWait();
    debounce.cancel();
    leave();
  };
}
