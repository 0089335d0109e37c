/*
 * Shows one followed type, either venues, organizers or teams, as a single scrolling list. The
 * followed entities and their recent activity form the list header, and the events are the list
 * items below it. The tab prop selects the data in useFollowing, the empty text, the title and the
 * test id. One query narrows both the events and the activity, but not the entities.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { SectionHeader } from '@design/text/SectionHeader';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { FilterListScreen } from '@/components/lists/FilterListScreen';
import { searchActivityItems, searchFollowingItems } from '@/domain/following/followingFilters';
import { FOLLOWING_EVENTS_SECTION_KEYS, getFollowingTabEmptyState } from '@/domain/following/followingTabs';
import { getFollowingListPresentation } from '@/domain/following/listPresentation';
import { useFollowing } from '@/hooks/following/useFollowing';
import { useFollowingActions } from '@/hooks/following/useFollowingActions';
import { useHasSettled } from '@/hooks/reads/useHasSettled';

import { ActivityCard } from '../ActivityCard';
import { FollowedEntitiesSection } from '../FollowedEntitiesSection';
import { FollowingListCard } from './FollowingListCard';
import { feedUnavailableState, noMatchesState } from './listEmptyState';

export function TypedFollowingListScreen({ tab }: { tab: 'venues' | 'organizers' | 'teams' }) {
  const { t } = useAppTranslation();
  const [query, setQuery] = useState('');
  const feed = useFollowing({ filter: tab });
  const { openTarget } = useFollowingActions();

  const items = searchFollowingItems(feed.filteredFollowedItems, query);
  const activity = searchActivityItems(feed.filteredActivityItems, query);
  // Counts activity after the search but entities regardless of it. With 2 entities and a query
  // that matches nothing, the sum is 2 and the header stays.
  const hasHeader = feed.followedEntitiesForTab.length + activity.length > 0;
  // isLoading must follow the spread, since it replaces the feed's own flag with one that also
  // covers the activity.
  const list = getFollowingListPresentation({
    ...feed,
    isLoading: feed.isLoading || feed.isActivityLoading,
    itemCount: items.length,
    hasHeader,
  });
  // The activity is listed above the events, so wait for both. Otherwise, the events would move down.
  const hasSettled = useHasSettled(feed.isLoading, feed.isActivityLoading);
  const nothing = query.trim() ? noMatchesState(t) : getFollowingTabEmptyState(tab, t);
  const empty = list.showError ? feedUnavailableState(feed.retryFeed, t) : nothing;

  // Each heading is shown only when there is something below it, so a search that leaves no events
  // also removes the events heading.
  const header = (
    <View style={styles.header}>
      <FollowedEntitiesSection tab={tab} entities={feed.followedEntitiesForTab} />
      {activity.length > 0 && (
        <View>
          <SectionHeader title={t('following.lists.recentActivity')} />
          {activity.map((item) => (
            <ActivityCard key={item.id} item={item} stories={feed.stories} onOpen={openTarget} />
          ))}
        </View>
      )}
      {items.length > 0 && <SectionHeader title={t('common.events')} />}
    </View>
  );

  // When the presentation suppresses the empty message and no events are left, the list is passed
  // as loading.
  return (
    <FilterListScreen
      title={t(FOLLOWING_EVENTS_SECTION_KEYS[tab])}
      searchQuery={query}
      onSearchQueryChange={setQuery}
      items={items}
      keyExtractor={({ id }) => id}
      renderItem={(item) => <FollowingListCard item={item} />}
      isLoading={!hasSettled || list.isLoading || (list.suppressListEmptyComponent && items.length === 0)}
      onRefresh={feed.retryFeed}
      isOutdated={list.isOutdated}
      empty={empty}
      listHeaderComponent={hasHeader ? header : null}
      testID={`following-${tab}-list`}
    />
  );
}

const styles = StyleSheet.create({ header: { gap: 20, paddingTop: 8, paddingBottom: 6 } });
