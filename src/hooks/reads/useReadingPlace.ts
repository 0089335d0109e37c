import { useRef, useState } from 'react';
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent } from 'react-native';

interface Feed<Row> {
  rows: readonly Row[];
  keyOf: (row: Row) => string;
  /** When this changes, the member looks at other rows, so the new rows appear at once. */
  subject: string;
  /** While the first rows are still arriving, they appear at once too. */
  isComplete: boolean;
}

/**
 * Keeps the rows in place while the member reads below the feed's header. Otherwise, news at the start of the feed would
 * push the row that they are reading out of view. The news waits until the header is in view again.
 */
export function useReadingPlace<Row>({ rows, keyOf, subject, isComplete }: Feed<Row>) {
  const headerHeight = useRef(0);
  const [held, setHeld] = useState<{ subject: string; keys: string[] } | null>(null);
  // Forget the place when the subject changes. Otherwise, a return to the earlier subject would count as reading, although
  // its list is new and at its start.
  if (held !== null && held.subject !== subject) setHeld(null);
  const isReading = held?.subject === subject;

  function onScroll({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) {
    if (!isComplete || nativeEvent.contentOffset.y <= headerHeight.current) setHeld(null);
    else if (!isReading) setHeld({ subject, keys: rows.map(keyOf) });
  }
  function onHeaderLayout({ nativeEvent }: LayoutChangeEvent) {
    const isCovered = nativeEvent.layout.height === 0;
    if (!isCovered) headerHeight.current = nativeEvent.layout.height;
  }

  return {
    rows: isReading ? keepPlaces(held.keys, rows, keyOf) : rows,
    isReading,
    onScroll,
    onHeaderLayout,
  };
}

function keepPlaces<Row>(keys: readonly string[], rows: readonly Row[], keyOf: (row: Row) => string): Row[] {
  const rowsByKey = new Map(rows.map((row) => [keyOf(row), row]));
  const known = new Set(keys);
  const end = rows.findLastIndex((row) => known.has(keyOf(row))) + 1;
  return [...keys.flatMap((key) => rowsByKey.get(key) ?? []), ...rows.slice(end)];
}
