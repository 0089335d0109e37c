import { useIsFocused } from 'expo-router';
import { useEffect, useMemo } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  DISCOVERY_EVENTS_LIMIT_FOLLOWING,
  DISCOVERY_FOLLOWING_ACTIVITY_LIMIT,
} from '@/domain/discovery/discoveryLimits';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import {
  enrichActivityWithLiveEvents,
  filterActivityFromFollows,
  filterActivityItemsByTab,
} from '@/domain/following/activity/activityFilters';
import {
  dedupeActivityItemsById,
  type FollowingActivityItem,
} from '@/domain/following/activity/activityItem';
import { buildFollowingActivityFromDiscoveryEvents } from '@/domain/following/activity/activityMappers';
import { groupFollowingSceneActivity } from '@/domain/following/activity/sceneBursts';
import {
  applyFollowingFilters,
  filterFollowingItemsByTab,
  type FollowingFilters,
} from '@/domain/following/followingFilters';
import {
  dedupeFollowingItems,
  mapDiscoveryEventsToFollowingItems,
  sortFollowedItems,
  toFollowingItem,
} from '@/domain/following/followingItem';
import { getFollowSubjectsForTab } from '@/domain/following/followingTabs';
import { buildFollowingAiSuggestion, buildRecommendationReason } from '@/domain/following/forYou';
import { listFollowedKeys } from '@/domain/following/interestSubjects';
import { resolveDiscoveryCityTimezone } from '@/domain/geography/cityTimeZone';
import { logPersonalizedDiscoverySync } from '@/domain/ranking/feed/rankingLog';
import { personalizeDiscoveryEvents } from '@/domain/ranking/scores/memberScore';
import { partitionEventsByFollows } from '@/domain/social/followMatching';
import { useListedEvents } from '@/hooks/events/useListedEvents';
import { usePersonalizedDiscoveryWeights } from '@/hooks/ranking/usePersonalizedDiscoveryWeights';
import { useRetryWhileFailed } from '@/hooks/reads/useRetryWhileFailed';
import { useEntityFollows } from '@/hooks/social/useEntityFollows';
import type { FollowingActivityResult } from '@/services/following/followingActivity';
import {
  loadFollowingActivity,
  loadFollowingEvents,
  type ReadOptions,
} from '@/services/following/followingReads';
import { selectIsEventSaved, useSavedEventsStore } from '@/stores/events/useSavedEventsStore';
import { useFollowingSceneFeedStore } from '@/stores/pulse/useFollowingSceneFeedStore';

import { useFollowedUpdates } from './useFollowedUpdates';
import { useFollowingRead } from './useFollowingRead';
import { useFollowingScope } from './useFollowingScope';
import { useFollowingStories } from './useFollowingStories';

interface FollowingOptions extends Partial<Pick<FollowingFilters, 'filter' | 'searchQuery' | 'quickFilter'>> {
  /** False while another view of the home tab is open. */
  isActive?: boolean;
  activityLimit?: number;
  storyClipLimit?: number;
}

const NO_EVENTS: DiscoveryEvent[] = [];

const isNightlife = ({ category }: DiscoveryEvent) => category === 'nightlife';

export function useFollowing({
  filter = 'all',
  searchQuery,
  quickFilter,
  isActive = true,
  activityLimit = DISCOVERY_FOLLOWING_ACTIVITY_LIMIT,
  storyClipLimit = 40,
}: FollowingOptions = {}) {
  const { t } = useAppTranslation();
  const isInView = useIsFocused() && isActive;
  const { scope, anchor, viewerUserId, follows: ownFollows, followedSubjects: follows } = useFollowingScope();
  const entityFollows = useEntityFollows().follows;
  const updates = useFollowedUpdates(isInView);

  const refreshToken = useFollowingSceneFeedStore((store) => store.refreshToken);
  const discovery = useFollowingRead(scope, isInView, loadFollowingEvents);
  const activity = useFollowingRead(
    scope,
    isInView,
    (wanted, options: ReadOptions<FollowingActivityResult>) =>
      loadFollowingActivity(wanted, { refreshToken, limit: activityLimit }, options),
    `${activityLimit}:${refreshToken}`,
  );
  useRetryWhileFailed(activity.data?.queryFailed === true, activity.refresh);
  const scenes = useFollowingStories(scope, isInView, storyClipLimit);
  const { stories } = scenes;

  const events = useListedEvents(discovery.data?.events ?? NO_EVENTS, isActive);
  const weights = usePersonalizedDiscoveryWeights(anchor);
  const ranked = useMemo(() => personalizeDiscoveryEvents(events, weights), [events, weights]);
  useEffect(() => {
    if (events.length > 0)
      logPersonalizedDiscoverySync('following', events.length, weights, ranked, 'watch_events');
  }, [events, ranked, weights]);

  const savesNightlife = useSavedEventsStore((saved) =>
    events.some((event) => isNightlife(event) && selectIsEventSaved(saved, event.id)),
  );
  const items = useMemo(() => {
    const { followedEvents, fallbackEvents } = partitionEventsByFollows(ranked.items, follows);
    const followed = dedupeFollowingItems(mapDiscoveryEventsToFollowingItems(followedEvents, follows));
    return {
      followedEvents,
      suggestion: buildFollowingAiSuggestion(followed, t),
      followed: sortFollowedItems(followed),
      fallback: fallbackEvents.map((event) => ({
        ...toFollowingItem(event),
        contextLine: buildRecommendationReason(
          {
            event,
            sceneProfile: weights.sceneInterest,
            savedNightlife: savesNightlife && isNightlife(event),
          },
          t,
        ),
      })),
    };
  }, [follows, ranked, savesNightlife, t, weights]);

  const filtered = useMemo(() => {
    const teamCodes = listFollowedKeys(follows, 'team');
    const cityTimeZone = resolveDiscoveryCityTimezone(anchor.cityKey);
    const filters = { filter, searchQuery, quickFilter, teamCodes, cityTimeZone };
    const filteredFollowedItems = applyFollowingFilters(items.followed, filters);
    return {
      filteredFollowedItems,
      liveFollowedItems: filterFollowingItemsByTab(filteredFollowedItems, 'live'),
      filteredFallbackItems: applyFollowingFilters(items.fallback, filters),
      followedEntitiesForTab: getFollowSubjectsForTab(ownFollows, filter),
    };
  }, [anchor.cityKey, filter, follows, items, ownFollows, quickFilter, searchQuery]);

  const lines = useMemo(() => {
    const read = groupFollowingSceneActivity(
      dedupeActivityItemsById([...updates.items, ...(activity.data?.items ?? [])]),
      stories,
    );
    // If followed people and venues have no activity, the read returns the city's activity. That activity belongs only
    // in `cityActivityItems`.
    const fromFollows = new Set(filterActivityFromFollows(read, follows, entityFollows));
    // Include what the viewer has posted or shared, but not their own RSVPs and check-ins.
    const isViewer = ({ actorUserId }: FollowingActivityItem) => actorUserId === viewerUserId;
    const own = read.filter((item) => (isViewer(item) ? item.sourceActivityType : fromFollows.has(item)));
    const useCrowds = own.length === 0 && activity.isSettled;
    const shown = useCrowds ? buildFollowingActivityFromDiscoveryEvents(items.followedEvents, follows) : own;
    const liveEventIds = new Set(events.filter(({ status }) => status === 'live_now').map(({ id }) => id));
    return {
      filteredActivityItems: filterActivityItemsByTab(
        enrichActivityWithLiveEvents(shown, liveEventIds),
        filter,
        follows,
        events,
      ),
      cityActivityItems: read.filter((item) => !own.includes(item) && !isViewer(item)),
    };
  }, [
    activity.data,
    activity.isSettled,
    entityFollows,
    events,
    filter,
    follows,
    items,
    stories,
    updates.items,
    viewerUserId,
  ]);

  return {
    ...filtered,
    ...lines,
    anchor,
    stories,
    suggestion: items.suggestion,
    followedSubjects: ownFollows,
    /** Whether the city may have more events than were loaded. */
    hasMoreScenes: (discovery.data?.sync?.rawDbRows ?? 0) >= DISCOVERY_EVENTS_LIMIT_FOLLOWING,
    /** The number of followed items before the tab and the filters are applied. */
    followedTotal: items.followed.length,
    /** Only the events count as loading. Activity and stories are added when they arrive. */
    isLoading: viewerUserId !== null && !discovery.isSettled,
    hasMoreActivity: (activity.data?.items.length ?? 0) >= activityLimit,
    isActivityLoading: viewerUserId !== null && (!activity.isSettled || updates.isLoading),
    areStoriesLoading: viewerUserId !== null && !scenes.isSettled,
    feedError: discovery.hasFailed,
    activityError: activity.hasFailed || activity.data?.queryFailed === true,
    storiesError: scenes.hasFailed,
    retryFeed: () =>
      Promise.all([discovery.refresh(), activity.refresh(), scenes.refresh(), updates.refresh()]),
  };
}
