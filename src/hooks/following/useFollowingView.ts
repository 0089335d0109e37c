import { useEffect, useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { buildFollowingRows, CARDS_PER_PAGE, type FeedSection } from '@/domain/following/feedRows';
import { buildFollowingActiveFilterLabels, searchActivityItems } from '@/domain/following/followingFilters';
import type { FollowingFilterKey } from '@/domain/following/followingTabs';
import {
  buildFollowingTabCounts,
  buildFollowingTabLayout,
  countRenderableFollowingContent,
  resolveFollowingEmptyReason,
} from '@/domain/following/tabLayout';
import { useHomeFilter } from '@/hooks/home/homeFilterContext';
import { useHasSettled } from '@/hooks/reads/useHasSettled';
import { markHomeTabContentReady } from '@/services/home/homeTabTiming';

import { useFollowing } from './useFollowing';

const FIRST_PAGE = { followed: CARDS_PER_PAGE, fallback: CARDS_PER_PAGE };

export type FollowingView = ReturnType<typeof useFollowingView>;

export function useFollowingView(isActive: boolean) {
  const { t } = useAppTranslation();
  const { searchQuery, quickFilter, resetFilters } = useHomeFilter();
  const [tab, setTab] = useState<FollowingFilterKey>('all');
  const [shown, setShown] = useState(FIRST_PAGE);
  const [isRefreshing, setRefreshing] = useState(false);

  const filters = { filter: tab, searchQuery, quickFilter };
  const feed = useFollowing({ ...filters, isActive });
  const { filteredFollowedItems: followed, filteredFallbackItems: fallback, followedTotal } = feed;
  // Stories and activity are shown above the events, so wait for them to avoid moving the events.
  const isAwaited = feed.isActivityLoading || feed.areStoriesLoading;
  const hasSettled = useHasSettled(feed.isLoading, isActive && isAwaited);
  const isLoading = feed.isLoading || !hasSettled;
  const isNarrowed = buildFollowingActiveFilterLabels({ ...filters, filter: 'all' }, t).length > 0;

  const activity = searchActivityItems(feed.filteredActivityItems, searchQuery);

  const counts = buildFollowingTabCounts({
    followedSubjects: feed.followedSubjects,
    activityItems: activity,
    hasMoreActivity: feed.hasMoreActivity,
    followedEventItems: followed,
    liveEventItems: feed.liveFollowedItems,
    teamSceneItems: tab === 'teams' ? followed : [],
  });
  const backendFailed = feed.feedError || feed.activityError;
  const emptyReason = resolveFollowingEmptyReason({
    isLoading: isLoading || (feed.isActivityLoading && !backendFailed),
    backendFailed,
    tab,
    counts,
  });
  // If a tab or filter hides all followed events, the row `followed_empty` says so, and the general empty state is left
  // out. So count the events before filtering.
  const hasAnyContent =
    countRenderableFollowingContent({
      followedCount: followedTotal,
      activityCount: feed.filteredActivityItems.length,
    }) > 0;
  const layout = buildFollowingTabLayout({ tab, counts, emptyReason, hasAnyContent }, t);
  const { sections } = layout;
  const rows = isLoading
    ? []
    : buildFollowingRows({ sections, followed, fallback, followedTotal, isNarrowed, shown });

  useEffect(() => {
    if (isActive && !isLoading) markHomeTabContentReady('following');
  }, [isActive, isLoading]);

  function selectTab(next: FollowingFilterKey) {
    setTab(next);
    setShown(FIRST_PAGE);
  }

  return {
    feed,
    isLoading,
    rows,
    tab,
    selectTab,
    isNarrowed,
    layout,
    activity,
    filterLabels: buildFollowingActiveFilterLabels(filters, t),
    resetFilters: () => {
      selectTab('all');
      resetFilters();
    },
    showMore: (section: FeedSection) => setShown({ ...shown, [section]: shown[section] + CARDS_PER_PAGE }),
    isRefreshing,
    refresh: () => {
      setRefreshing(true);
      void feed.retryFeed().then(() => setRefreshing(false));
    },
  };
}
