/*
 * Compares two texts by the words they share, and remembers the word counts of each text for later
 * comparisons.
 */
import { groupBy, sumBy } from '@/core/values/lists';
import { createMemo } from '@/core/values/memory';

import { normalizeSearchText } from '../searchText';

const rememberCounts = createMemo<Map<string, number>>(500);

/**
 * The remembered map may be handed out again, so callers must only read it.
 */
const countWords = (text: string) =>
  rememberCounts(
    text,
    () =>
      new Map(
        Array.from(
          groupBy(normalizeSearchText(text).split(' ').filter(Boolean), (word) => word),
          ([word, uses]) => [word, uses.length] as const,
        ),
      ),
  );
const lengthOf = (counts: Map<string, number>) =>
  Math.sqrt(sumBy([...counts.values()], (count) => count ** 2));

/** The cosine of the two texts' word counts: 1 for the same words in any order, 0 for none in common. */
export function computeTokenOverlapSimilarity(a: string, b: string): number {
  const [countsA, countsB] = [countWords(a), countWords(b)];
  // Without words the length is 0, and the division below would give NaN.
  if (countsA.size === 0 || countsB.size === 0) return 0;
  // For "bar bar club" and "bar", this is 2 × 1 = 2, and 2 / (√5 × 1) is about 0.89.
  const shared = sumBy([...countsA], ([word, count]) => count * (countsB.get(word) ?? 0));
  return shared / (lengthOf(countsA) * lengthOf(countsB));
}
