interface FeedContentState {
  hasBlockingError: boolean;
  isBlockingLoading: boolean;
  hasVisibleContent: boolean;
  isSettledEmpty: boolean;
}

/** A feed that has settled on being empty counts, so that the home tab's timing stops waiting for it. */
export function shouldMarkHomeFirstContentReady(feed: FeedContentState): boolean {
  if (feed.hasBlockingError || feed.isBlockingLoading) return false;
  return feed.hasVisibleContent || feed.isSettledEmpty;
}
