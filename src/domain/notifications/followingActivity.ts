/** Marks the items that the device makes from what followed people do. */
export const FOLLOWING_ACTIVITY_FEED_SOURCE = 'following_activity_feed';
