import { useMemo, useState } from 'react';

import { sortByDescending, unique } from '@/core/values/lists';

/** Keeps the order of the items, and adds new ones at the end. Otherwise, rows could move while the member is tapping. */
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
