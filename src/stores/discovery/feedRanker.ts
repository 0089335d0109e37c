import type { SeenDiscoveryScope, SeenIdMap } from '@/domain/discovery/feed/seenEvents';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { type FeedSignals, rankEventsFeed } from '@/domain/ranking/feed/rankEventsFeed';
import { logPersonalizedDiscoverySync } from '@/domain/ranking/feed/rankingLog';
import { buildDiscoverySessionSeed, buildInterestSignature } from '@/domain/ranking/feed/seeds';
import type { UserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';
import {
  type DiscoveryFoundationScope,
  resolveFoundationCityKey,
} from '@/services/discovery/foundationScope';
import { readSeenDiscoveryEvents, writeSeenDiscoveryEvents } from '@/services/discovery/seenEventsStorage';
import { loadFeedSignals } from '@/services/ranking/feedSignals';

export type FeedScope = DiscoveryFoundationScope & {
  queryMode: 'city' | 'geo';
  travelModeActive: boolean;
  usesMockData: boolean;
  weights: UserDiscoveryWeights;
};

/** Orders the pages of one feed, and remembers what its viewer has seen. */
export function createFeedRanker(scope: FeedScope) {
  const { userId, cityName, weights, travelModeActive } = scope;
  const cityKey = resolveFoundationCityKey(scope);
  const interestSignature = buildInterestSignature(weights);
  const seenScope: SeenDiscoveryScope = { userId, cityKey, interestSignature };

  let signals: FeedSignals = {};
  let seen: SeenIdMap = new Map();
  let seenRead: Promise<void> | undefined;

  function loadSeen(): Promise<void> {
    seenRead ??= readSeenDiscoveryEvents(seenScope).then((stored) => {
      seen = new Map([...stored, ...seen]);
    });
    return seenRead;
  }

  return {
    /** Never fails, and gives up on signals that are slow. */
    async prepare(): Promise<void> {
      [signals] = await Promise.all([loadFeedSignals({ userId, cityKey, cityName }), loadSeen()]);
    },

    /** One nonce gives one order, so only a refresh reshuffles. */
    rank(page: readonly DiscoveryEvent[], { refreshNonce = 0, isFirstPage = true } = {}): DiscoveryEvent[] {
      const seed = buildDiscoverySessionSeed({
        ...seenScope,
        discoverySessionId: 'session',
        refreshNonce,
        travelModeActive,
        upForRandom: weights.upForRandom,
      });
      const result = rankEventsFeed(page, {
        weights,
        seed,
        signals,
        seenEventIds: new Set(seen.keys()),
        anchor: scope.queryMode === 'geo' ? undefined : { cityKey, cityName },
        isFirstPage,
      });
      logPersonalizedDiscoverySync('events', page.length, weights, result, 'watch_events');
      return result.items;
    },

    async markSeen(eventIds: readonly string[], isStillWanted: () => boolean): Promise<void> {
      const unseen = eventIds.filter((id) => !seen.has(id));
      for (const id of eventIds) seen.set(id, Date.now());
      if (unseen.length === 0) return;
      await loadSeen();
      if (isStillWanted()) await writeSeenDiscoveryEvents(seenScope, seen);
    },
  };
}
