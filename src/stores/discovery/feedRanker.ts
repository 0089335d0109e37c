import {
  entriesFromSeenIdMap,
  mergeSeenDiscoveryEntry,
  seenDiscoveryEntriesToIds,
  type SeenDiscoveryEntry,
  type SeenDiscoveryScope,
  seenIdMapFromEntries,
} from '@/domain/discovery/feed/seenEvents';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { type FeedRankOptions, type FeedSignals, rankEventsFeed } from '@/domain/ranking/feed/rankEventsFeed';
import { logPersonalizedDiscoverySync } from '@/domain/ranking/feed/rankingLog';
import { buildDiscoverySessionSeed, buildInterestSignature } from '@/domain/ranking/feed/seeds';
import type { UserDiscoveryWeights } from '@/domain/ranking/taste/userWeights';
import {
  type DiscoveryFoundationScope,
  resolveFoundationCityKey,
} from '@/services/discovery/foundationScope';
import { readSeenDiscoveryEvents, writeSeenDiscoveryEvents } from '@/services/discovery/seenEventsStorage';
import { loadFeedSignals } from '@/services/ranking/feedSignals';
import { useProfileStore } from '@/stores/profile/useProfileStore';

import { offerExplanation } from './explainFeed';

export type FeedScope = DiscoveryFoundationScope & {
  queryMode: 'city' | 'geo';
  travelModeActive: boolean;
  usesMockData: boolean;
  weights: UserDiscoveryWeights;
};

/** The feed is read for a whole metro, but nearness is judged from the area or the point that was chosen. */
function resolveVantage(scope: FeedScope): Pick<FeedRankOptions, 'anchor' | 'originCoordinates'> {
  const { queryMode, location, cityName, lat, lng } = scope;
  if (queryMode === 'city') return { anchor: { cityKey: location.cityKey, cityName } };
  return typeof lat === 'number' && typeof lng === 'number' ? { originCoordinates: { lat, lng } } : {};
}

/** Orders the pages of one feed, and remembers what its viewer has seen. */
export function createFeedRanker(scope: FeedScope) {
  const { userId, cityName, weights, travelModeActive } = scope;
  const cityKey = resolveFoundationCityKey(scope);
  const interestSignature = buildInterestSignature(weights);
  const seenScope: SeenDiscoveryScope = { userId, cityKey, interestSignature };

  let signals: FeedSignals = {};
  let seen: SeenDiscoveryEntry[] = [];
  let seenRead: Promise<void> | undefined;
  /** What had been seen when the viewer last asked for an order. Cards on screen must not sink under their eyes. */
  let seenEventIds: ReadonlySet<string> = new Set();

  // Until a member's profile has come, the signature is a guess, which must not replace their stored record.
  const isTasteKnown = () => !userId || useProfileStore.getState().profile !== null;

  function loadSeen(): Promise<void> {
    seenRead ??= readSeenDiscoveryEvents(seenScope, { tidy: isTasteKnown() }).then((stored) => {
      seenEventIds = new Set([...stored.keys(), ...seenEventIds]);
      seen = entriesFromSeenIdMap(new Map([...stored, ...seenIdMapFromEntries(seen)]));
    });
    return seenRead;
  }

  return {
    /** Never fails, and gives up on signals that are slow. */
    async prepare({ isRefresh }: { isRefresh: boolean }): Promise<void> {
      if (isRefresh) seenEventIds = seenDiscoveryEntriesToIds(seen);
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
        ...resolveVantage(scope),
        travelModeDiscoveryActive: travelModeActive,
        weights,
        seed,
        signals,
        seenEventIds,
        isFirstPage,
      });
      logPersonalizedDiscoverySync('events', page.length, weights, result, 'watch_events');
      offerExplanation(result);
      return result.items;
    },

    async markSeen(eventIds: readonly string[], isStillWanted: () => boolean): Promise<void> {
      const known = seenDiscoveryEntriesToIds(seen);
      const unseen = eventIds.filter((id) => !known.has(id));
      if (unseen.length === 0) return;
      for (const id of unseen) seen = mergeSeenDiscoveryEntry(seen, id);
      await loadSeen();
      if (isStillWanted() && isTasteKnown())
        await writeSeenDiscoveryEvents(seenScope, seenIdMapFromEntries(seen));
    },
  };
}
