import { unique } from '@/core/values/lists';

/**
 * For a list that has room for `count` items: chooses a few items of each author before any others, so that nobody can
 * fill it alone. Keeps the order.
 */
export function chooseFromMany<Item>(
  items: readonly Item[],
  authorOf: (item: Item) => unknown,
  count: number,
  few = 1,
): Item[] {
  const counts = new Map<unknown, number>();
  const first = items.filter((item) => {
    const author = authorOf(item);
    const position = (counts.get(author) ?? 0) + 1;
    counts.set(author, position);
    return position <= few;
  });
  const chosen = unique([...first, ...items]).slice(0, count);
  return items.filter((item) => chosen.includes(item));
}
