import { useEffect, useState } from 'react';

interface Paging {
  hasMore: boolean;
  isLoadingMore: boolean;
  hasFailed?: boolean;
  loadMore: () => void;
}

/**
 * React Native calls `onEndReached` only once for each list length, even if a page is still loading or turns out empty.
 * So this hook keeps loading pages while the member is at the end.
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
