import { useEffect, useState } from 'react';
import { useStore } from 'zustand';

import { subscribeToForegroundReturn } from '@/core/realtime/foreground';
import { getAuthAccountGeneration, useAuthSessionStore } from '@/core/session/sessionStore';
import { shouldKeepWarmEventsFeed, shouldWatchEventsDiscoveryLoad } from '@/domain/discovery/feed/loadStates';
import { eligibleRecoveryEvents } from '@/domain/discovery/feed/recoveryRules';
import { useAccountPersona } from '@/hooks/auth/useAccountPersona';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { usePersonalizedDiscoveryWeights } from '@/hooks/ranking/usePersonalizedDiscoveryWeights';
import { useLoadingWatchdog } from '@/hooks/shell/useLoadingWatchdog';
import { buildFoundationScope, resolveFoundationDateWindow } from '@/services/discovery/foundationScope';
import { subscribeToRsvpRecounts } from '@/services/events/counts/rsvpRecounts';
import { onContentEventPublished } from '@/services/social/contentEvents';
import { createEventsFeed, type EventsFeed } from '@/stores/discovery/eventsFeed';
import type { FeedScope } from '@/stores/discovery/feedRanker';
import {
  buildFeedKey,
  buildFeedViewerKey,
  forgetPreloadedFeed,
  openEventsFeed,
} from '@/stores/discovery/preloadedFeed';

import type { DiscoveryAnchor } from './useDiscoveryCityAnchor';

function useFeedScope(anchor: DiscoveryAnchor): FeedScope {
  const userId = useSessionOwnerId();
  const { canUseMockData } = useAccountPersona();
  const weights = usePersonalizedDiscoveryWeights(anchor);

  return {
    ...buildFoundationScope(anchor, userId),
    travelModeActive: anchor.travelModeDiscoveryActive,
    usesMockData: canUseMockData,
    weights,
  };
}

/** Returns the rows to keep on screen while the new feed loads. A feed of another metro area starts empty. */
function pickWarmRows(previous: EventsFeed, next: FeedScope) {
  const { rows } = previous.store.getState();
  const { clearEvents } = shouldKeepWarmEventsFeed({
    previousCityKey: previous.scope.backendCityKey,
    nextCityKey: next.backendCityKey,
    inMemoryEventCount: rows.length,
    peekedEventCount: 0,
  });
  if (clearEvents) return [];

  const trip = { dateWindow: resolveFoundationDateWindow(next), timeZone: next.location.timezone };
  const eligible = new Set(eligibleRecoveryEvents(rows, trip));
  return rows.filter((row) => eligible.has(row));
}

/** If the viewer, place or interests change, the same render already returns a new feed. */
export function useScopedEventsFeed(anchor: DiscoveryAnchor, fetchEnabled: boolean) {
  const scope = useFeedScope(anchor);
  // Re-render when the account changes, because the keys below depend on it.
  useAuthSessionStore(getAuthAccountGeneration);
  const viewer = buildFeedViewerKey(scope);
  const key = buildFeedKey(scope);

  const [stored, setStored] = useState(() => ({ key, viewer, feed: openEventsFeed(scope) }));
  let held = stored;
  if (stored.key !== key) {
    const warmRows = stored.viewer === viewer ? pickWarmRows(stored.feed, scope) : [];
    held = { key, viewer, feed: createEventsFeed(scope, warmRows) };
    setStored(held);
  }
  const { feed } = held;
  const state = useStore(feed.store);
  useEffect(forgetPreloadedFeed, []);

  const canLoad = fetchEnabled && anchor.hydrated;
  useEffect(() => {
    if (!canLoad) return undefined;
    feed.start();
    return subscribeToForegroundReturn(feed.start);
  }, [canLoad, feed]);

  useEffect(
    () =>
      onContentEventPublished(() => {
        feed.expire();
        if (canLoad) feed.start();
      }),
    [canLoad, feed],
  );

  useEffect(() => subscribeToRsvpRecounts(feed.applyRecount), [feed]);

  const isWaiting = shouldWatchEventsDiscoveryLoad({ ...state, fetchEnabled, eventCount: state.rows.length });
  useLoadingWatchdog(isWaiting, () => feed.giveUpWaiting(), { subject: feed });

  return { feed, state, canLoad };
}
