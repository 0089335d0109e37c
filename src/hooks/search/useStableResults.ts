import { useState } from 'react';

import type { ShownSearchGroup } from '@/domain/search/results/composeResults';
import type { GlobalSearchResult } from '@/domain/search/searchResult';
import { searchResultKey } from '@/domain/search/searchResults';

type Answer = { groups: readonly ShownSearchGroup[]; results: readonly GlobalSearchResult[] };

/**
 * Keeps the shown rows in place once `subject` is set, and adds later results below them. Otherwise, a late response
 * could move a row while the member is tapping it. `subject` is null while the rows may still move.
 */
export function useStableResults({ groups, results }: Answer, subject: string | null): Answer {
  const [held, setHeld] = useState<Answer & { subject: string | null }>({ subject, groups, results });
  const isHeld = subject !== null && held.subject === subject && held.groups.length > 0;
  if (!isHeld) {
    if (held.subject !== subject || held.results !== results) setHeld({ subject, groups, results });
    return { groups, results };
  }

  const newest = new Map(results.map((result) => [searchResultKey(result), result]));
  const reasons = new Map(
    groups.flatMap(({ items }) => items.map((item) => [searchResultKey(item.result), item.reasons])),
  );
  const places = new Set(held.results.map(searchResultKey));
  return {
    groups: held.groups
      .map(({ id, items }) => ({
        id,
        items: items.flatMap((item) => {
          const key = searchResultKey(item.result);
          const result = newest.get(key);
          return result ? { result, reasons: reasons.get(key) ?? item.reasons } : [];
        }),
      }))
      .filter(({ items }) => items.length > 0),
    results: [
      ...[...places].flatMap((key) => newest.get(key) ?? []),
      ...results.filter((result) => !places.has(searchResultKey(result))),
    ],
  };
}
