import { useMemo, useState } from 'react';

import { sortByDescending, unique } from '@/core/values/lists';

/**
 * Keeps the order of a list while it is on screen, and adds new items at the end. Otherwise, rows could move while the
 * member is tapping. A new subject, such as another search, starts a new order.
 */
export function useStableOrder<Item>(
  items: readonly Item[],
  keyOf: (item: Item) => string,
  subject = '',
): Item[] {
  const [held, setHeld] = useState({ subject, order: [] as string[] });
  const order = held.subject === subject ? held.order : [];
  const keys = unique([...order, ...items.map(keyOf)]);
  if (keys.length !== order.length) setHeld({ subject, order: keys });

  return useMemo(() => {
    const places = new Map(held.order.map((key, place) => [key, place]));
    return sortByDescending(items, (item) => -(places.get(keyOf(item)) ?? held.order.length));
  }, [items, keyOf, held]);
}
