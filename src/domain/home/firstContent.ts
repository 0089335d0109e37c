interface FeedContentState {
  hasBlockingError: boolean;
  isBlockingLoading: boolean;
  hasVisibleContent: boolean;
  isSettledEmpty: boolean;
}

/** An empty feed also counts once it has loaded, so that the timing of the home tab can end. */
export function shouldMarkHomeFirstContentReady(feed: FeedContentState): boolean {
  if (feed.hasBlockingError || feed.isBlockingLoading) return false;
  return feed.hasVisibleContent || feed.isSettledEmpty;
}
