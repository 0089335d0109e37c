/*
 * Renders a searchable list of activity cards with filter chips. useFollowing supplies the
 * activity, the city's activity and the stories. The selected filter picks one prepared line of
 * items, the search text narrows it, and the count that remains feeds
 * getFollowingListPresentation, which decides on the loading, outdated and error flags. Filter and
 * query are local state, so changing either passes no new option to useFollowing.
 */
import { useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { FilterListScreen } from '@/components/lists/FilterListScreen';
import { filterRecentFollowingMedia } from '@/domain/following/activity/activityFilters';
import { searchActivityItems } from '@/domain/following/followingFilters';
import { getFollowingTabEmptyState } from '@/domain/following/followingTabs';
import { getFollowingListPresentation } from '@/domain/following/listPresentation';
import { useFollowing } from '@/hooks/following/useFollowing';
import { useFollowingActions } from '@/hooks/following/useFollowingActions';
import { useHasSettled } from '@/hooks/reads/useHasSettled';

import { ActivityCard } from '../ActivityCard';
import { feedUnavailableState, noMatchesState } from './listEmptyState';

const FILTERS = ['all', 'scenes', 'live', 'nearby'] as const;

export function FollowingRecentActivityListScreen() {
  const { t } = useAppTranslation();
  const [query, setQuery] = useState('');
  const [filter, setFilter] = useState<(typeof FILTERS)[number]>('all');
  const feed = useFollowing({ activityLimit: 30 });
  const { openTarget } = useFollowingActions();

  const { filteredActivityItems: all, cityActivityItems: nearby, stories } = feed;
  // Keyed by filter id, so every entry of FILTERS needs a line here. The scenes and live lines are
  // subsets of all, while nearby is a separate list from the feed.
  const lines = {
    all,
    nearby,
    scenes: filterRecentFollowingMedia(all, stories),
    live: all.filter((item) => item.isLiveNow),
  };
  const items = searchActivityItems(lines[filter], query);
  const list = getFollowingListPresentation({
    isLoading: feed.isActivityLoading,
    feedError: feed.activityError,
    itemCount: items.length,
  });
  // The activity comes from several reads. Wait a limited time for all of them before showing the list.
  const hasSettled = useHasSettled(false, feed.isActivityLoading);
  // A query of spaces counts as no search, so on the all filter it still gives the tab's own empty
  // text.
  const nothing = filter !== 'all' || query.trim() ? noMatchesState(t) : getFollowingTabEmptyState('all', t);
  // The nearby chip is offered only while the city has activity.
  const offered = FILTERS.filter((id) => id !== 'nearby' || nearby.length > 0);

  return (
    <FilterListScreen
      title={t('following.lists.recentActivity')}
      filters={offered.map((id) => ({ id, label: t(`following.filters.${id}`) }))}
      selectedFilter={filter}
      onFilterChange={setFilter}
      searchQuery={query}
      onSearchQueryChange={setQuery}
      items={items}
      keyExtractor={({ id }) => id}
      renderItem={(item) => <ActivityCard item={item} stories={stories} onOpen={openTarget} />}
      isLoading={!hasSettled || list.isLoading}
      onRefresh={feed.retryFeed}
      isOutdated={list.isOutdated}
      empty={list.showError ? feedUnavailableState(feed.retryFeed, t) : nothing}
      testID="following-activity-list"
    />
  );
}
