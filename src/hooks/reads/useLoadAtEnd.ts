import { useEffect, useState } from 'react';

interface Paging {
  hasMore: boolean;
  isLoadingMore: boolean;
  /** The next page waits for a retry. */
  hasFailed?: boolean;
  loadMore: () => void;
}

/**
 * Answers what a list takes as its `onEndReached`. The list calls that only once for each of its lengths: also while a
 * page is still on its way, and never again when that page holds nothing to show. So the next one is read for as long
 * as someone is at the end.
 */
export function useLoadAtEnd(rowCount: number, paging: Paging | undefined): () => void {
  const [countAtEnd, setCountAtEnd] = useState<number | null>(null);
  if (countAtEnd !== null && countAtEnd !== rowCount) setCountAtEnd(null);

  const isDue =
    countAtEnd === rowCount && paging?.hasMore === true && !paging.isLoadingMore && !paging.hasFailed;
  useEffect(() => {
    if (isDue) paging.loadMore();
  }, [isDue, paging]);

  return () => setCountAtEnd(rowCount);
}
