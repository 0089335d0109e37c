export function isPresent<T>(value: T | null | undefined): value is T {
  return value !== null && value !== undefined;
}

export function unique<T>(items: Iterable<T>): T[] {
  return [...new Set(items)];
}

export function toggled<T>(items: readonly T[], item: T): T[] {
  return items.includes(item) ? items.filter((other) => other !== item) : [...items, item];
}

export function uniqueBy<T>(items: readonly T[], keyOf: (item: T) => unknown): T[] {
  const seen = new Set<unknown>();
  return items.filter((item) => {
    const key = keyOf(item);
    if (seen.has(key)) return false;
    seen.add(key);
    return true;
  });
}

export function groupBy<T, K>(items: Iterable<T>, keyOf: (item: T) => K): Map<K, T[]> {
  const groups = new Map<K, T[]>();
  for (const item of items) {
    const key = keyOf(item);
    const group = groups.get(key);
    if (group) group.push(item);
    else groups.set(key, [item]);
  }
  return groups;
}

export function chunk<T>(items: readonly T[], size: number): T[][] {
  const count = Math.ceil(items.length / size);
  return Array.from({ length: count }, (_, index) => items.slice(index * size, (index + 1) * size));
}

/**
 * One item for each key, in order of first appearance. Duplicates are merged: `choose` returns the preferred one of two
 * items, and `merge` gets it as the first argument.
 */
export function dedupeAndMergeByKey<T>(
  items: readonly T[],
  keyOf: (item: T) => string,
  choose: (held: T, next: T) => T,
  merge: (preferred: T, other: T) => T,
): T[] {
  return Array.from(groupBy(items, keyOf).values(), (duplicates) =>
    duplicates.reduce((held, next) => {
      const preferred = choose(held, next);
      return merge(preferred, preferred === held ? next : held);
    }),
  );
}

export function sumBy<T>(items: readonly T[], valueOf: (item: T) => number): number {
  return items.reduce((total, item) => total + valueOf(item), 0);
}

/**
 * A copy sorted from highest to lowest. Each further score decides between items that are equal so far. Items that are
 * equal in every score keep their order.
 */
export function sortByDescending<T>(items: Iterable<T>, ...scores: ((item: T) => number)[]): T[] {
  // Compute each score only once for each item, because some scores are slow.
  return Array.from(items, (item) => ({ item, values: scores.map((scoreOf) => scoreOf(item)) }))
    .sort((a, b) => a.values.reduce((order, value, index) => order || (b.values[index] ?? value) - value, 0))
    .map(({ item }) => item);
}
