import type { GestureResponderEvent } from 'react-native';

export interface Tap {
  /** The time at which the finger was lifted. A busy app may handle the event much later. */
  at: number;
  x: number;
  y: number;
  /** True if the tap can't be the second half of a double tap. */
  isFirst?: boolean;
}

/** Undefined for a press without a finger, for example by a screen reader. */
export function readTap(event: GestureResponderEvent | undefined): Tap | undefined {
  const { pageX: x, pageY: y, timestamp: at } = event?.nativeEvent ?? {};
  return x === undefined || y === undefined || at === undefined ? undefined : { at, x, y };
}
