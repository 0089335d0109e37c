import type { GestureResponderEvent } from 'react-native';

import { readTap, type Tap } from './readTap';

const DOUBLE_TAP_MS = 400;
const DOUBLE_TAP_REACH = 20;

let last: (Tap & { control: string }) | undefined;

/**
 * A press can put another control under the finger, where the second half of a double tap would hit it. True for that
 * half. `control` names what is pressed, and what it does.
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
