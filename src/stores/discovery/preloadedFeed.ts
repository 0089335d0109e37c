/*
 * Keeps at most one feed that was started before its screen opened, in a module variable next to
 * the key of its scope. `preloadFeed` fills the slot, and `openEventsFeed` hands that feed out if
 * the key still matches or else creates a new one. A change of account empties the slot.
 */
import { getAuthAccountGeneration, subscribeToAccountChange } from '@/core/session/sessionStore';
import { buildInterestSignature } from '@/domain/ranking/feed/seeds';
import { buildDiscoveryFoundationCacheKey } from '@/services/discovery/foundationScope';

import { createEventsFeed, type EventsFeed } from './eventsFeed';
import type { FeedScope } from './feedRanker';

let preloaded: { key: string; feed: EventsFeed } | undefined;

/** Call this as soon as a screen uses the feed. The next visit to home then loads a new one. */
export function forgetPreloadedFeed(): void {
  preloaded = undefined;
}

subscribeToAccountChange(forgetPreloadedFeed);

export function buildFeedViewerKey({ userId, usesMockData }: FeedScope): string {
  return [userId, getAuthAccountGeneration(), usesMockData].join('|');
}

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

export function preloadFeed(scope: FeedScope): void {
  preloaded = { key: buildFeedKey(scope), feed: createEventsFeed(scope) };
  preloaded.feed.start();
}

/**
 * Opening doesn't empty the slot, so a second call with the same key returns the same feed object
 * until `forgetPreloadedFeed` runs. A new feed created here has not been started.
 */
export function openEventsFeed(scope: FeedScope): EventsFeed {
  return preloaded?.key === buildFeedKey(scope) ? preloaded.feed : createEventsFeed(scope);
}
