import { useEffect, useState } from 'react';
import { PanResponder } from 'react-native';

const MIN_SWIPE = 56;
/** From this distance on, a touch is a swipe and no longer presses the element under it. */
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

/** Calls `onSwipe` with 1 for a swipe to the left, which selects the next mode, and with -1 for one to the right. */
export function useModeSwipe(onSwipe: (step: 1 | -1) => void) {
  const [swipe] = useState(() => createSwipe(onSwipe));
  useEffect(() => swipe.update(onSwipe));
  return swipe.panHandlers;
}
