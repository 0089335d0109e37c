import { memo } from 'react';
import { FlatList, StyleSheet, View, type ViewStyle } from 'react-native';

import { AppRefreshControl } from '@design/layout/AppRefreshControl';
import { LONG_LIST } from '@design/layout/longList';
import { Screen } from '@design/layout/Screen';
import { Spacing } from '@design/tokens/spacing';

import { type PulseFeedRow, pulseFeedRowKey } from '@/domain/pulse/screen/feedRows';
import { type PulseTab, usePulseTab } from '@/hooks/pulse/screen/usePulseTab';
import { type PulseTabActions, usePulseTabActions } from '@/hooks/pulse/screen/usePulseTabActions';
import { useReadingPlace } from '@/hooks/reads/useReadingPlace';

import { PulseFeedPostCard } from '../posts/PulseFeedPostCard';
import { PulseEventCard } from './PulseEventCard';
import { PulseFeedListFooter } from './PulseFeedListFooter';
import { PulseFeedListHeader } from './PulseFeedListHeader';

/** Out of view, the header keeps its height, because it would move the rows that the member is reading. */
const Header = memo(
  ({ tab, actions }: { tab: PulseTab; actions: PulseTabActions; isInView: boolean }) => (
    <PulseFeedListHeader tab={tab} actions={actions} />
  ),
  (_, { isInView }) => !isInView,
);

export function PulseTabExperience() {
  const tab = usePulseTab();
  const actions = usePulseTabActions(tab);
  const { feed, content, state } = tab;
  const { hasSettledInitialSources, nowMs, heatingProofByEventId } = feed;
  const place = useReadingPlace({
    rows: content.rows,
    keyOf: pulseFeedRowKey,
    subject: `${feed.audience}:${feed.selectedTab}`,
    isComplete: hasSettledInitialSources,
  });
  const showsGuides = feed.selectedTab === 'nearby' && hasSettledInitialSources;

  function renderRow({ item }: { item: PulseFeedRow | 'header' }) {
    if (item === 'header')
      return (
        <View onLayout={place.onHeaderLayout}>
          <Header tab={tab} actions={actions} isInView={!place.isReading} />
        </View>
      );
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
        // A new `key` scrolls the list to its top when the city changes.
        key={feed.anchor.cityKey}
        data={['header' as const, ...place.rows]}
        keyExtractor={(row) => (row === 'header' ? row : pulseFeedRowKey(row))}
        {...LONG_LIST}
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
        onScroll={place.onScroll}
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
