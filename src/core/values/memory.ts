export function keepNewest<Key, Value>(
  entries: Map<Key, Value>,
  limit: number,
  key: Key,
  value: Value,
): void {
  entries.delete(key);
  entries.set(key, value);
  for (const oldest of entries.keys()) {
    if (entries.size <= limit) break;
    entries.delete(oldest);
  }
}

export function createMemo<Result>(limit: number) {
  const results = new Map<string, Result>();
  return (key: string, workOut: () => Result): Result => {
    const known = results.get(key);
    if (known !== undefined) return known;

    const result = workOut();
    if (results.size >= limit) results.clear();
    results.set(key, result);
    return result;
  };
}
