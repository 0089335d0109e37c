import { useMemo, useState } from 'react';

import { sortByDescending, unique } from '@/core/values/lists';

/**
 * For a list that changes while it is on screen, so that nothing moves under a finger: what was drawn stays in its place,
 * and whatever is new follows it. Another subject, such as another search, begins anew.
 */
export function useSteadyOrder<Item>(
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
