import { useEffect, useState } from 'react';
import { PanResponder } from 'react-native';

const MIN_SWIPE = 56;
/** After a sideways move of this length, the touch no longer presses the element under it. */
const MIN_MOVE = 12;

function createSwipe(onSwipe: (step: 1 | -1) => void) {
  let latest = onSwipe;
  const { panHandlers } = PanResponder.create({
    onMoveShouldSetPanResponder: (_, { dx, dy }) => Math.abs(dx) >= MIN_MOVE && Math.abs(dx) > Math.abs(dy),
    onPanResponderRelease: (_, { dx }) => {
      if (Math.abs(dx) >= MIN_SWIPE) latest(dx < 0 ? 1 : -1);
    },
  });
  return { panHandlers, update: (next: typeof onSwipe) => void (latest = next) };
}

/**
 * `onSwipe` gets 1 for a swipe to the left, and -1 for a swipe to the right. A swipe to the left selects the next mode.
 */
export function useModeSwipe(onSwipe: (step: 1 | -1) => void) {
  const [swipe] = useState(() => createSwipe(onSwipe));
  useEffect(() => swipe.update(onSwipe));
  return swipe.panHandlers;
}
