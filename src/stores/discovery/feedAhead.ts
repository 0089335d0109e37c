import { getAuthAccountGeneration, subscribeToAccountChange } from '@/core/session/sessionStore';
import { buildInterestSignature } from '@/domain/ranking/feed/seeds';
import { buildDiscoveryFoundationCacheKey } from '@/services/discovery/foundationScope';

import { createEventsFeed, type EventsFeed } from './eventsFeed';
import type { FeedScope } from './feedRanker';

let ahead: { key: string; feed: EventsFeed } | undefined;

/** Once a screen holds it. Whoever opens home later finds what is on then. */
export function forgetFeedAhead(): void {
  ahead = undefined;
}

subscribeToAccountChange(forgetFeedAhead);

/** Who looks at a feed. */
export function buildFeedViewerKey({ userId, usesMockData }: FeedScope): string {
  return [userId, getAuthAccountGeneration(), usesMockData].join('|');
}

/** Scopes with the same key have the same feed: that of one viewer, place and taste. */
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

/** Loads and ranks a feed before its screen is there, which then opens with the events. */
export function startFeedAhead(scope: FeedScope): void {
  ahead = { key: buildFeedKey(scope), feed: createEventsFeed(scope) };
  ahead.feed.start();
}

export function openEventsFeed(scope: FeedScope): EventsFeed {
  return ahead?.key === buildFeedKey(scope) ? ahead.feed : createEventsFeed(scope);
}
