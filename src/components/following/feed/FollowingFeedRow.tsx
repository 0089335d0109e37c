import { router } from 'expo-router';
import { StyleSheet, View } from 'react-native';

import { OvActionButton } from '@design/buttons/OvActionButton';
import { EmptyState } from '@design/states/EmptyState';
import { SectionHeader } from '@design/text/SectionHeader';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { SuggestedUsersSection } from '@/components/social/suggestions/SuggestedUsersSection';
import type { FollowingRow } from '@/domain/following/feedRows';
import { FOLLOWING_TAB_SEE_ALL_ROUTES } from '@/domain/following/followingTabs';
import { useFollowingActions } from '@/hooks/following/useFollowingActions';
import type { FollowingView } from '@/hooks/following/useFollowingView';

import { FollowingCard } from '../FollowingCard';
import { ContactFriendsSection } from './ContactFriendsSection';

export function FollowingFeedRow({ row, view }: { row: FollowingRow; view: FollowingView }) {
  const { t } = useAppTranslation();
  const { openEvent, toggleBookmark } = useFollowingActions();
  const { feed, tab } = view;

  switch (row.kind) {
    case 'card':
      return <FollowingCard item={row.item} onPress={openEvent} onBookmark={toggleBookmark} />;
    case 'more':
      return (
        <OvActionButton
          tone="secondary"
          label={t('following.showMore')}
          onPress={() => view.showMore(row.section)}
          testID={`following-feed-load-more-${row.section}`}
        />
      );
    case 'followed_header':
      return (
        <SectionHeader
          title={view.layout.eventsSectionLabel}
          subtitle={t('following.pipeline.counts.events', { count: feed.filteredFollowedItems.length })}
          actionLabel={t('following.seeAll')}
          onAction={
            tab !== 'all' && feed.filteredFollowedItems.length > 0
              ? () => router.push(FOLLOWING_TAB_SEE_ALL_ROUTES[tab])
              : undefined
          }
          style={styles.section}
          testID="following-events"
        />
      );
    case 'followed_empty':
      return (
        <EmptyState
          variant="card"
          icon="options-outline"
          title={t('following.filterHiddenTitle', { count: feed.followedTotal })}
          body={t(tab === 'all' ? 'following.filtersHiddenBody' : 'following.selectedTabEmptyBody')}
          actionLabel={t(tab === 'all' ? 'following.resetFilters' : 'following.seeAll')}
          onAction={view.resetFilters}
          actionTestID={tab === 'all' ? 'following-reset-filters-button' : 'following-see-all-from-empty-tab'}
          testID="home-following-filters-hidden"
        />
      );
    case 'suggested':
      return (
        <View style={[styles.section, styles.suggested]}>
          <ContactFriendsSection />
          <SuggestedUsersSection compact limit={3} />
        </View>
      );
    case 'fallback_header':
      return (
        <SectionHeader
          title={
            feed.anchor.travelModeDiscoveryActive
              ? t('following.lists.scenesIn', { city: feed.anchor.cityLabel })
              : t('following.scenesNearYou')
          }
          subtitle={
            feed.hasMoreScenes
              ? undefined
              : t('following.scenesCount', { count: feed.filteredFallbackItems.length })
          }
          actionLabel={t('following.seeAll')}
          onAction={() => router.push('/following/scenes-near-you')}
          style={styles.section}
          testID="following-nearby"
        />
      );
    case 'fallback_hint':
      return (
        <Text variant="supporting" color="v3TextMuted" testID="following-filter-fallback-hint">
          {t('following.filterFallbackHint')}
        </Text>
      );
  }
}

const styles = StyleSheet.create({ section: { marginTop: 10 }, suggested: { gap: 20 } });
