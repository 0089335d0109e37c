import { getAuthAccountGeneration, subscribeToAccountChange } from '@/core/session/sessionStore';
import { buildInterestSignature } from '@/domain/ranking/feed/seeds';
import { buildDiscoveryFoundationCacheKey } from '@/services/discovery/foundationScope';

import { createEventsFeed, type EventsFeed } from './eventsFeed';
import type { FeedScope } from './feedRanker';

let ahead: { key: string; feed: EventsFeed } | undefined;

/** Call this once a screen uses the feed. The next visit to home then loads a new one. */
export function forgetFeedAhead(): void {
  ahead = undefined;
}

subscribeToAccountChange(forgetFeedAhead);

/** Identifies the viewer of a feed. */
export function buildFeedViewerKey({ userId, usesMockData }: FeedScope): string {
  return [userId, getAuthAccountGeneration(), usesMockData].join('|');
}

/** Scopes with the same key share one feed, for the same viewer, place and interests. */
export function buildFeedKey(scope: FeedScope): string {
  return [
    buildFeedViewerKey(scope),
    buildDiscoveryFoundationCacheKey(scope),
    scope.location.cityKey,
    scope.travelModeActive,
    scope.weights.upForRandom,
    buildInterestSignature(scope.weights),
  ].join('|');
}

/** Loads and ranks a feed before its screen opens, so that the screen shows events at once. */
export function startFeedAhead(scope: FeedScope): void {
  ahead = { key: buildFeedKey(scope), feed: createEventsFeed(scope) };
  ahead.feed.start();
}

export function openEventsFeed(scope: FeedScope): EventsFeed {
  return ahead?.key === buildFeedKey(scope) ? ahead.feed : createEventsFeed(scope);
}
