export type AsyncListPhase = 'error' | 'cold_loading' | 'refreshing' | 'idle' | 'empty' | 'success';

type ListProgress = { isLoading: boolean; hasError: boolean; hasLoaded: boolean; itemCount: number };

/** Items that are already visible stay visible after an error. */
export function resolveAsyncListPhase({
  isLoading,
  hasError,
  hasLoaded,
  itemCount,
}: ListProgress): AsyncListPhase {
  if (itemCount > 0) return isLoading ? 'refreshing' : 'success';
  if (hasError) return 'error';
  if (isLoading) return hasLoaded ? 'refreshing' : 'cold_loading';
  return hasLoaded ? 'empty' : 'idle';
}
