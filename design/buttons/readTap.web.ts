import type * as Adapter from './readTap';

/** Reads a click, or the end of a touch as React Native's responder system reports it. */
export const readTap: typeof Adapter.readTap = (event) => {
  const source: unknown = event?.nativeEvent;
  if (source instanceof MouseEvent) {
    const { timeStamp: at, pageX: x, pageY: y, detail } = source;
    // Browsers count the clicks of a mouse in `detail`. It is 0 for a key press.
    const isMouse = source instanceof PointerEvent && source.pointerType === 'mouse';
    return detail === 0 ? undefined : { at, x, y, isFirst: isMouse && detail === 1 };
  }
  const { pageX: x, pageY: y, timestamp: at } = event?.nativeEvent ?? {};
  return x === undefined || y === undefined || at === undefined ? undefined : { at, x, y };
};
