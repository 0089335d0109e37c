import type { GestureResponderEvent } from 'react-native';

export interface Tap {
  /** When the finger was lifted, which can be long before a busy app hears of it. */
  at: number;
  x: number;
  y: number;
  /** Known not to be the second half of a double tap. */
  isFirst?: boolean;
}

/** Nothing for a press without a finger, as by a screen reader. */
export function readTap(event: GestureResponderEvent | undefined): Tap | undefined {
  const { pageX: x, pageY: y, timestamp: at } = event?.nativeEvent ?? {};
  return x === undefined || y === undefined || at === undefined ? undefined : { at, x, y };
}
