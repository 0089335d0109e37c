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

import { exposeExplainFeed } from './explainFeed';

export type FeedScope = DiscoveryFoundationScope & {
  queryMode: 'city' | 'geo';
  travelModeActive: boolean;
  usesMockData: boolean;
  weights: UserDiscoveryWeights;
};

/** The feed covers a whole metro area, but distances are measured from the chosen area or point. */
function resolveVantage(scope: FeedScope): Pick<FeedRankOptions, 'anchor' | 'originCoordinates'> {
  const { queryMode, location, cityName, lat, lng } = scope;
  if (queryMode === 'city') return { anchor: { cityKey: location.cityKey, cityName } };
  return typeof lat === 'number' && typeof lng === 'number' ? { originCoordinates: { lat, lng } } : {};
}

export function createFeedRanker(scope: FeedScope) {
  const { userId, cityName, weights, travelModeActive } = scope;
  const cityKey = resolveFoundationCityKey(scope);
  const interestSignature = buildInterestSignature(weights);
  const seenScope: SeenDiscoveryScope = { userId, cityKey, interestSignature };

  let signals: FeedSignals = {};
  let seen: SeenDiscoveryEntry[] = [];
  let seenRead: Promise<void> | undefined;
  /**
   * The events that were seen before the feed was opened or last refreshed. Events seen since then don't count yet, so
   * that cards on screen don't move down.
   */
  let seenEventIds: ReadonlySet<string> = new Set();

  // Until the profile has loaded, the interest signature is a guess. So keep a stored record that doesn't match it.
  const isTasteKnown = () => !userId || useProfileStore.getState().profile !== null;

  function loadSeen(): Promise<void> {
    seenRead ??= readSeenDiscoveryEvents(seenScope, { tidy: isTasteKnown() }).then((stored) => {
      seenEventIds = new Set([...stored.keys(), ...seenEventIds]);
      seen = entriesFromSeenIdMap(new Map([...stored, ...seenIdMapFromEntries(seen)]));
    });
    return seenRead;
  }

  return {
    async prepare({ isRefresh }: { isRefresh: boolean }): Promise<void> {
      if (isRefresh) seenEventIds = seenDiscoveryEntriesToIds(seen);
      [signals] = await Promise.all([loadFeedSignals({ userId, cityKey, cityName }), loadSeen()]);
    },

    /** The nonce changes only when the member refreshes the feed, so that other reloads don't reshuffle the events. */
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
      exposeExplainFeed(result);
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
