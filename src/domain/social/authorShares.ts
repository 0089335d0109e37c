import { unique, uniqueBy } from '@/core/values/lists';

type AuthorOf<Item> = (item: Item) => unknown;

/** Leaves out what an author has beyond the first few items. */
export function keepFewOfEach<Item>(items: readonly Item[], authorOf: AuthorOf<Item>, few: number): Item[] {
  const counts = new Map<unknown, number>();
  return items.filter((item) => {
    const author = authorOf(item);
    const count = (counts.get(author) ?? 0) + 1;
    counts.set(author, count);
    return count <= few;
  });
}

/** For a short preview: chooses one item of each author before the second one of anybody. Keeps the order. */
export function chooseFromMany<Item>(
  items: readonly Item[],
  authorOf: AuthorOf<Item>,
  count: number,
): Item[] {
  const chosen = unique([...uniqueBy(items, authorOf), ...items]).slice(0, count);
  return items.filter((item) => chosen.includes(item));
}
