interface FeedContentState {
  hasBlockingError: boolean;
  isBlockingLoading: boolean;
  hasVisibleContent: boolean;
  isSettledEmpty: boolean;
}

/** A feed that has loaded without events counts too. Otherwise, the timing of the home tab would never end. */
export function shouldMarkHomeFirstContentReady(feed: FeedContentState): boolean {
  if (feed.hasBlockingError || feed.isBlockingLoading) return false;
  return feed.hasVisibleContent || feed.isSettledEmpty;
}
