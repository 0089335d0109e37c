import { router } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { SectionHeader } from '@design/text/SectionHeader';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { PendingSceneMedia } from '@/components/media/PendingSceneMedia';
import { FOLLOWING_TAB_SEE_ALL_ROUTES } from '@/domain/following/followingTabs';
import { useFollowingActions } from '@/hooks/following/useFollowingActions';
import type { FollowingView } from '@/hooks/following/useFollowingView';

import { ActivityCard } from '../ActivityCard';
import { FollowedEntitiesSection } from '../FollowedEntitiesSection';
import { AIPersonalizationCard } from './AIPersonalizationCard';
import { FollowingTabs } from './FollowingTabs';
import { StoriesRow } from './StoriesRow';

const ACTIVITY_LINES = 4;

export function FollowingHeader({ view }: { view: FollowingView }) {
  return (
    <View style={styles.header}>
      <FollowingTabs view={view} />
      <PendingSceneMedia surface="following" />
      {!view.isLoading && <Sections view={view} />}
    </View>
  );
}

function Sections({ view }: { view: FollowingView }) {
  const { t } = useAppTranslation();
  const { openEvent, openTarget } = useFollowingActions();
  const [isSuggestionDismissed, setSuggestionDismissed] = useState(false);
  const { feed, tab, activity, isNarrowed } = view;
  const { stories, suggestion } = feed;
  const { sections, emptyState, emptyReason } = view.layout;
  const hasFailed = emptyReason === 'backend_query_failed';
  const isStale = (hasFailed && !emptyState) || (!hasFailed && feed.storiesError);

  return (
    <>
      {isStale && <InlineError message={t('errors.refreshFailed')} onRetry={view.refresh} />}
      {sections.showStories && !isNarrowed && <StoriesRow stories={stories} />}
      {sections.showFollowedEntities && (
        <FollowedEntitiesSection tab={tab} entities={feed.followedEntitiesForTab} />
      )}
      {sections.showRecentActivity && (
        <View style={styles.activity}>
          <SectionHeader
            title={t('following.lists.recentActivity')}
            actionLabel={t('following.seeAll')}
            onAction={tab === 'all' ? () => router.push(FOLLOWING_TAB_SEE_ALL_ROUTES.all) : undefined}
            testID="following-activity"
          />
          <View>
            {activity.slice(0, ACTIVITY_LINES).map((item) => (
              <ActivityCard key={item.id} item={item} stories={stories} onOpen={openTarget} />
            ))}
          </View>
        </View>
      )}
      {suggestion && tab === 'all' && !isNarrowed && !isSuggestionDismissed && (
        <AIPersonalizationCard
          {...suggestion}
          onPress={() => openEvent(suggestion.eventId)}
          onDismiss={() => setSuggestionDismissed(true)}
        />
      )}
      {emptyState &&
        (hasFailed ? (
          <EmptyState
            variant="card"
            icon="cloud-offline-outline"
            title={t('following.feedUnavailableTitle')}
            body={t('following.feedUnavailableBody')}
            actionLabel={t('common.tryAgain')}
            onAction={view.refresh}
            testID="home-following-error"
          />
        ) : (
          <EmptyState
            variant="card"
            icon="people-outline"
            {...emptyState}
            actionLabel={t('following.findToFollow')}
            onAction={() => router.push('/following/suggested')}
            testID="home-following-empty"
          />
        ))}
    </>
  );
}

const styles = StyleSheet.create({
  header: { gap: 18, paddingHorizontal: Spacing.screenPadding },
  activity: { gap: 4 },
});
