import { FlatList, StyleSheet, type ViewStyle } from 'react-native';

import { AppRefreshControl } from '@design/layout/AppRefreshControl';
import { COVERABLE_LIST } from '@design/layout/coverableList';
import { Screen } from '@design/layout/Screen';
import { Spacing } from '@design/tokens/spacing';

import { type PulseFeedRow, pulseFeedRowKey } from '@/domain/pulse/screen/feedRows';
import { usePulseTab } from '@/hooks/pulse/screen/usePulseTab';
import { usePulseTabActions } from '@/hooks/pulse/screen/usePulseTabActions';

import { PulseFeedPostCard } from '../posts/PulseFeedPostCard';
import { PulseEventCard } from './PulseEventCard';
import { PulseFeedListFooter } from './PulseFeedListFooter';
import { PulseFeedListHeader } from './PulseFeedListHeader';

export function PulseTabExperience() {
  const tab = usePulseTab();
  const actions = usePulseTabActions(tab);
  const { feed, content, state } = tab;
  const { hasSettledInitialSources, nowMs, heatingProofByEventId } = feed;
  const showsGuides = feed.selectedTab === 'nearby' && hasSettledInitialSources;

  function renderRow({ item }: { item: PulseFeedRow | 'header' }) {
    if (item === 'header') return <PulseFeedListHeader tab={tab} actions={actions} />;
    return item.kind === 'post' ? (
      <PulseFeedPostCard post={item.post} onOpenPost={actions.openPost} />
    ) : (
      <PulseEventCard
        card={item.card}
        nowMs={nowMs}
        heatingProofByEventId={heatingProofByEventId}
        onViewEvent={actions.openEvent}
      />
    );
  }

  return (
    <Screen scroll={false} testID="pulse-screen">
      <FlatList
        data={['header' as const, ...content.rows]}
        keyExtractor={(row) => (row === 'header' ? row : pulseFeedRowKey(row))}
        {...COVERABLE_LIST}
        renderItem={renderRow}
        ListFooterComponent={
          <PulseFeedListFooter
            showLoadingMore={content.tabHasResults && !hasSettledInitialSources}
            showEndMessage={content.tabHasResults && hasSettledInitialSources && !state.showStaleNotice}
            outsideTravelCards={content.outsideTravelCards}
            travelCity={feed.tabContext.travelCity && feed.anchor.cityLabel}
            guidesCityKey={showsGuides ? (feed.anchor.backendCityKey ?? feed.anchor.cityKey) : null}
          />
        }
        ListFooterComponentStyle={styles.footer}
        refreshControl={<AppRefreshControl refreshing={feed.isRefreshing} onRefresh={tab.refresh} />}
        initialNumToRender={4}
        maxToRenderPerBatch={4}
        windowSize={7}
        showsVerticalScrollIndicator={false}
        contentContainerStyle={styles.content}
        testID="pulse-feed"
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  content: { gap: 12, paddingHorizontal: Spacing.screenPadding, paddingTop: 8 },
  // A browser keeps a tall footer in view when rows are added above it, and so would skip these rows.
  footer: { overflowAnchor: 'none' } as ViewStyle,
});
