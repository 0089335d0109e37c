/**
 * Turns a list's load state into display flags: a failed load replaces the list only when it is
 * empty, and otherwise marks its items as outdated.
 */
interface ListState {
  isLoading: boolean;
  feedError: boolean;
  itemCount: number;
  hasHeader?: boolean;
}

export function getFollowingListPresentation({
  isLoading,
  feedError,
  itemCount,
  hasHeader = false,
}: ListState) {
  const showError = feedError && itemCount === 0;
  const isWaiting = isLoading && !showError;
  return {
    showError,
    isOutdated: feedError && !showError,
    isLoading: isWaiting && itemCount === 0 && !hasHeader,
    suppressListEmptyComponent: isWaiting && hasHeader,
  };
}
