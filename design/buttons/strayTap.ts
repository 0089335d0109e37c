import type { GestureResponderEvent } from 'react-native';

import { readTap, type Tap } from './readTap';

const DOUBLE_TAP_MS = 400;
const DOUBLE_TAP_REACH = 20;

let last: (Tap & { control: string }) | undefined;

/**
 * Returns true for the second half of a double tap that lands on another control. This happens when the first press
 * puts another control under the finger. `control` identifies the pressed control and its action.
 */
export function isStrayTap(event: GestureResponderEvent | undefined, control: string): boolean {
  const tap = readTap(event);
  const isStray =
    tap !== undefined &&
    last !== undefined &&
    !tap.isFirst &&
    control !== last.control &&
    tap.at - last.at < DOUBLE_TAP_MS &&
    Math.hypot(tap.x - last.x, tap.y - last.y) < DOUBLE_TAP_REACH;
  if (!isStray) last = tap && { ...tap, control };
  return isStray;
}
