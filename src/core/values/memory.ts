/** Writing an entry makes it the newest, and drops the oldest beyond the limit. */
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

/** Works each answer out once, for rules that ask the same again and again. Beyond the limit it begins anew. */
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
