import { useState } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import { FilterListScreen } from '@/components/lists/FilterListScreen';
import { readOneOf } from '@/core/values/read';
import { searchActivityItems, searchFollowingItems } from '@/domain/following/followingFilters';
import { FOLLOWING_TABS, getFollowingTabEmptyState } from '@/domain/following/followingTabs';
import { getFollowingListPresentation } from '@/domain/following/listPresentation';
import { useFollowing } from '@/hooks/following/useFollowing';
import { useFollowingActions } from '@/hooks/following/useFollowingActions';
import { useRouteParam } from '@/hooks/shell/useRouteParam';

import { ActivityCard } from '../ActivityCard';
import { FollowingListCard } from './FollowingListCard';
import { feedUnavailableState, noMatchesState } from './listEmptyState';

export function FollowingLiveListScreen() {
  const { t } = useAppTranslation();
  const [query, setQuery] = useState('');
  const feed = useFollowing({ filter: readOneOf(useRouteParam('tab'), FOLLOWING_TABS) ?? 'live' });
  const { openTarget } = useFollowingActions();

  const rows = [
    ...searchFollowingItems(feed.liveFollowedItems, query),
    ...searchActivityItems(feed.filteredActivityItems, query),
  ];
  const list = getFollowingListPresentation({
    ...feed,
    feedError: feed.feedError || feed.activityError,
    isLoading: feed.isLoading || feed.isActivityLoading,
    itemCount: rows.length,
  });
  const nothing = query.trim() ? noMatchesState(t) : getFollowingTabEmptyState('live', t);

  return (
    <FilterListScreen
      title={t('following.lists.liveNow')}
      searchQuery={query}
      onSearchQueryChange={setQuery}
      items={rows}
      keyExtractor={({ id }) => id}
      renderItem={(row) =>
        'action' in row ? (
          <ActivityCard item={row} stories={feed.stories} onOpen={openTarget} />
        ) : (
          <FollowingListCard item={row} />
        )
      }
      isLoading={list.isLoading}
      onRefresh={feed.retryFeed}
      isOutdated={list.isOutdated}
      empty={list.showError ? feedUnavailableState(feed.retryFeed, t) : nothing}
      testID="following-live-list"
    />
  );
}
