interface ListState {
  isLoading: boolean;
  feedError: boolean;
  itemCount: number;
  hasHeader?: boolean;
}

/**
 * If the header already shows content, the list shows no placeholder. A list never says that it is empty while it
 * loads.
 */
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
