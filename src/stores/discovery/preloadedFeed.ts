import { getAuthAccountGeneration, subscribeToAccountChange } from '@/core/session/sessionStore';
import { buildInterestSignature } from '@/domain/ranking/feed/seeds';
import { buildDiscoveryFoundationCacheKey } from '@/services/discovery/foundationScope';

import { createEventsFeed, type EventsFeed } from './eventsFeed';
import type { FeedScope } from './feedRanker';

let preloaded: { key: string; feed: EventsFeed } | undefined;

/** Call this once a screen uses the feed. The next visit to home then loads a new one. */
export function forgetPreloadedFeed(): void {
  preloaded = undefined;
}

subscribeToAccountChange(forgetPreloadedFeed);

/** Identifies the viewer of a feed. */
export function buildFeedViewerKey({ userId, usesMockData }: FeedScope): string {
  return [userId, getAuthAccountGeneration(), usesMockData].join('|');
}

/** Two scopes have the same key if their viewer, place and interests are the same. They then share one feed. */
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
export function preloadFeed(scope: FeedScope): void {
  preloaded = { key: buildFeedKey(scope), feed: createEventsFeed(scope) };
  preloaded.feed.start();
}

export function openEventsFeed(scope: FeedScope): EventsFeed {
  return preloaded?.key === buildFeedKey(scope) ? preloaded.feed : createEventsFeed(scope);
}
