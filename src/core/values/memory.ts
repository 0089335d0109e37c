/** Writes an entry and makes it the newest. Removes the oldest entries beyond the limit. */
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

/** Memoizes answers that are needed again and again. Beyond the limit, the memo is emptied. */
export function createMemo<Answer>(limit: number) {
  const answers = new Map<string, Answer>();
  return (key: string, workOut: () => Answer): Answer => {
    const known = answers.get(key);
    if (known !== undefined) return known;

    const answer = workOut();
    if (answers.size >= limit) answers.clear();
    answers.set(key, answer);
    return answer;
  };
}
