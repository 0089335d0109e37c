import type * as Adapter from './readTap';

/** A click, or the end of a touch as the responder system tells of it. */
export const readTap: typeof Adapter.readTap = (event) => {
  const source: unknown = event?.nativeEvent;
  if (source instanceof MouseEvent) {
    const { timeStamp: at, pageX: x, pageY: y, detail } = source;
    // A browser counts the clicks of a mouse itself, and none for a key.
    const isMouse = source instanceof PointerEvent && source.pointerType === 'mouse';
    return detail === 0 ? undefined : { at, x, y, isFirst: isMouse && detail === 1 };
  }
  const { pageX: x, pageY: y, timestamp: at } = event?.nativeEvent ?? {};
  return x === undefined || y === undefined || at === undefined ? undefined : { at, x, y };
};
