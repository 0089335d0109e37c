/** Highest first, later scores breaking ties, and stable. Each score is worked out once an item, as some are costly. */
export function rankBy<Item>(items: readonly Item[], ...scores: ((item: Item) => number)[]): Item[] {
  return items
    .map((item) => ({ item, values: scores.map((score) => score(item)) }))
    .sort((a, b) => {
      for (const [index, value] of a.values.entries()) {
        const other = b.values[index] ?? value;
        if (other !== value) return other > value ? 1 : -1;
      }
      return 0;
    })
    .map(({ item }) => item);
}
