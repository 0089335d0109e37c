import { getCollator } from '@/core/time/formatters';
import { parseInstant } from '@/core/time/instants';

/** Always compares in the same locale, so that a seed gives the same order on every device. */
export function compareText(a: string, b: string): number {
  return getCollator('en').compare(a, b);
}

export function newestFirst(a: { createdAt: string }, b: { createdAt: string }): number {
  return (parseInstant(b.createdAt) ?? 0) - (parseInstant(a.createdAt) ?? 0);
}

export function sortByScore<Item>(
  items: readonly Item[],
  scoreOf: (item: Item) => number,
  breakTie: (a: Item, b: Item) => number = () => 0,
): Item[] {
  return items
    .map((item) => ({ item, score: scoreOf(item) }))
    .sort((a, b) => b.score - a.score || breakTie(a.item, b.item))
    .map(({ item }) => item);
}
