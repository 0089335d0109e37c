/*
 * Checks which state wins when a viewer has several flags, and the limits on the content, lifetime
 * and rate of reactions. The tests that depend on time pass their own, so the results do not
 * change with the clock.
 */
import {
  buildLiveStreamReactionPayload,
  canSendLiveStreamReaction,
  type LiveStreamReaction,
  parseLiveStreamReactionPayload,
  pruneLiveStreamReactions,
} from './reactions';
import { type LiveViewerInput, resolveLiveViewerUiState } from './viewerState';

const ON_AIR = { sessionStatus: 'live', isConnected: true, remoteTrackCount: 2 };

// Several rows set competing flags to pin the priority: a disabled feature beats an error, an
// error beats connecting, and a blank error gives way to the ended status.
test.each<[LiveViewerInput, string, boolean]>([
  [{ ...ON_AIR, featureEnabled: false, errorMessage: 'Lost' }, 'error', false],
  [{ ...ON_AIR, errorMessage: 'Lost', isConnecting: true }, 'error', true],
  [{ ...ON_AIR, errorMessage: ' ', sessionStatus: 'ended' }, 'ended', false],
  [{ ...ON_AIR, isReconnecting: true }, 'reconnecting', false],
  [{ isConnecting: true }, 'connecting', false],
  [{ sessionStatus: 'live' }, 'not_live', true],
  [ON_AIR, 'watching', false],
  [{ ...ON_AIR, remoteTrackCount: 0 }, 'waiting', false],
])('a viewer with %j sees "%s"', (viewer, phase, canRetry) => {
  expect(resolveLiveViewerUiState(viewer)).toMatchObject({ phase, canRetry });
});

test('only known reactions are sent and received, and long names are shortened', () => {
  const read = (payload: object) =>
    parseLiveStreamReactionPayload({ type: 'live_reaction', ...payload }, 1000);
  expect(read({ emoji: ' 🔥 ', displayName: 'x'.repeat(50), id: 'y'.repeat(100) })).toEqual({
    emoji: '🔥',
    displayName: 'x'.repeat(40),
    id: 'y'.repeat(64),
    createdAtMs: 1000,
  });
  // A name that is not text becomes "Fan". The missing id is made from time 1000, which is "rs" in
  // base 36.
  expect(read({ emoji: '❤️', displayName: 7 })).toMatchObject({ displayName: 'Fan', id: 'rx_rs' });
  // This heart lacks the variation selector, so it is a different string from the listed one.
  expect(read({ emoji: '❤' })).toBeNull();
  expect(parseLiveStreamReactionPayload('🔥')).toBeNull();
  expect(buildLiveStreamReactionPayload('👍', 'Ana')).toBeNull();
});

test('reactions disappear after a while, and their number and frequency are limited', () => {
  const at = (createdAtMs: number): LiveStreamReaction => ({
    id: 'a',
    emoji: '🔥',
    displayName: 'Ana',
    createdAtMs,
  });
  // At 2800 the first reaction is exactly 2800 ms old and goes, while the second is 2799 ms old
  // and stays.
  expect(pruneLiveStreamReactions([at(0), at(1)], 2800)).toEqual([at(1)]);
  expect(
    pruneLiveStreamReactions(
      Array.from({ length: 30 }, () => at(0)),
      1,
    ),
  ).toHaveLength(24);
  // At 500, a send at 101 was 399 ms ago, one short of the minimum, and a send at 100 is just old
  // enough.
  expect([null, 101, 100].map((last) => canSendLiveStreamReaction(last, 500))).toEqual([true, false, true]);
});
