import { useCallback, useEffect, useRef } from 'react';
import type { ScrollView } from 'react-native';

interface List {
  getScrollResponder: () => unknown;
}

/**
 * Scrolls a list to its start when the member searches for something else. Otherwise, the first results could be above
 * the visible part. Pass the result to the list as its `ref`.
 */
export function useListStart(query: string) {
  const list = useRef<List>(null);
  const shownQuery = useRef(query);

  useEffect(() => {
    if (shownQuery.current === query) return;
    shownQuery.current = query;
    const view = list.current?.getScrollResponder() as ScrollView | null | undefined;
    view?.scrollTo({ y: 0, animated: false });
  }, [query]);

  return useCallback((current: List | null) => {
    list.current = current;
  }, []);
}
