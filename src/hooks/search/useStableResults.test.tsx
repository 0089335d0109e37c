import { renderHook } from '@testing-library/react-native';

import type { GlobalSearchResult } from '@/domain/search/searchResult';

import { useStableResults } from './useStableResults';

const vibe = (tag: string, eventCount = 1): GlobalSearchResult => ({
  type: 'vibe',
  tag,
  label: tag,
  eventCount,
});
const answer = (best: GlobalSearchResult[], others: GlobalSearchResult[] = []) => ({
  groups:
    best.length > 0
      ? [{ id: 'best_matches' as const, items: best.map((result) => ({ result, reasons: [] })) }]
      : [],
  results: [...best, ...others],
});

test('once `subject` is set, rows stay in place and are updated, but rows that are no longer found are removed', () => {
  const { result, rerender } = renderHook(
    ({ subject, found }: { subject: string | null; found: ReturnType<typeof answer> }) =>
      useStableResults(found, subject),
    { initialProps: { subject: null, found: answer([vibe('soul')]) } },
  );
  const rows = () => result.current.groups.flatMap(({ items }) => items.map((item) => item.result));

  rerender({ subject: null, found: answer([vibe('jazz'), vibe('soul'), vibe('funk')]) });
  rerender({ subject: 'music', found: answer([vibe('jazz'), vibe('soul'), vibe('funk')]) });
  rerender({ subject: 'music', found: answer([vibe('disco'), vibe('soul', 7)], [vibe('jazz')]) });
  expect(rows()).toEqual([vibe('jazz'), vibe('soul', 7)]);
  expect(result.current.results).toEqual([vibe('jazz'), vibe('soul', 7), vibe('disco')]);

  rerender({ subject: 'dance', found: answer([vibe('disco')]) });
  expect(rows()).toEqual([vibe('disco')]);
});
