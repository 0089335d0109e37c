import { watchBursts } from '../async/burst';
import { SECOND_MS } from '../time/durations';

type Feed = (onNews: () => void, onListening: () => void) => () => void;
type Patience = { quietMs: number; longestMs: number };

/** Where no live connection can be had, the first read goes ahead without one. */
const LONGEST_SILENCE_MS = 5 * SECOND_MS;

/**
 * Reads once the feed is live, so that a first read needs no call of its own, and then soon after each burst of news, or
 * when there may have been some while nobody listened. Where others listen to the feed already, it reads at once. Answers
 * how to leave.
 */
export function readAlong(feed: Feed, read: () => void, { quietMs, longestMs }: Patience): () => void {
  const bursts = watchBursts(read, quietMs, longestMs);
  const silence = setTimeout(bursts.touch, LONGEST_SILENCE_MS);
  let isJoining = true;
  const leave = feed(bursts.touch, () => {
    clearTimeout(silence);
    if (isJoining) read();
    else bursts.touch();
  });
  isJoining = false;
  return () => {
    clearTimeout(silence);
    bursts.cancel();
    leave();
  };
}
