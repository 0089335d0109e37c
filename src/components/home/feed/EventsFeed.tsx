import { useDeferredValue, useMemo } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';

import { resolveFrameSyncedKeyboardDismissMode } from '@design/keyboard/keyboardDismissMode';
import { AppRefreshControl } from '@design/layout/AppRefreshControl';
import { LONG_LIST } from '@design/layout/longList';
import { Announcement } from '@design/states/Announcement';
import { groupProps } from '@design/states/groupProps';
import { LoadingState } from '@design/states/LoadingState';
import { Text } from '@design/text/Text';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { lazyCuratedScreen } from '@/components/shell/lazyScreen';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { FeedListRow } from '@/domain/home/feed/feedRows';
import { useOpenEvent } from '@/hooks/events/useOpenEvent';
import { useEventsFeedView } from '@/hooks/home/feed/useEventsFeedView';
import { useFeedStart } from '@/hooks/home/feed/useFeedStart';
import { useFeedViewability } from '@/hooks/home/feed/useFeedViewability';
import { useSceneContext } from '@/hooks/home/feed/useSceneContext';
import { useLoadAtEnd } from '@/hooks/reads/useLoadAtEnd';

import { FeedEmpty } from './FeedEmpty';
import { FeedCardContext, FeedEventCard } from './FeedEventCard';
import { FeedHeader } from './FeedHeader';
import { FeedItemErrorBoundary } from './FeedItemErrorBoundary';
import { FeedSectionHeading } from './FeedSectionHeading';

const LIST_WINDOW = {
  initialNumToRender: 6,
  maxToRenderPerBatch: 5,
  windowSize: 9,
  updateCellsBatchingPeriod: 40,
};

/**
 * The tall header is the first row and not `ListHeaderComponent`. If a list's header is taller than the part
 * that the list renders ahead, the list renders all of its rows at once.
 */
const HEADER: FeedListRow = { kind: 'header', key: 'header' };

const HomeGuides = lazyCuratedScreen((screens) => screens.HomeGuides, null);

export function EventsFeed({ isActive }: { isActive: boolean }) {
  const { t } = useAppTranslation();
  const view = useEventsFeedView(isActive);
  const { feed, anchor, status } = view;
  const { rows, forYouRail } = view.content;
  // The first rail fills the screen. So draw it first, and the rows below it in the background.
  const hasDrawnEvents = useDeferredValue(status === 'events', false);
  const endsAtRail = forYouRail.length > 0 && !hasDrawnEvents;
  const shownRows = endsAtRail ? [] : rows;
  const { listProps, activeKey } = useFeedViewability(rows, feed.markEventsSeen, anchor.backendCityKey);

  const openEvent = useOpenEvent('home-events');
  const { toggleBookmark } = feed;
  const sceneContext = useSceneContext(anchor.travelModeDiscoveryActive);
  const cardActions = useMemo(
    () => ({ sceneContext, onPress: openEvent, onBookmark: ({ id }: DiscoveryEvent) => toggleBookmark(id) }),
    [openEvent, sceneContext, toggleBookmark],
  );

  const matches = rows.find((row) => row.kind === 'heading' && row.section === 'matches');
  const matchesTitle =
    matches?.kind === 'heading'
      ? t(feed.hasMore ? 'home.feed.matchesSoFar' : 'home.feed.matches', { count: matches.count })
      : '';
  const outcome = view.isNarrowed && status === 'empty' ? t('home.v41FilteredEmpty.title') : matchesTitle;

  const { listRef, minHeight, onListLayout, onWelcomeLayout } = useFeedStart(view);

  function renderRow({ item: row }: { item: FeedListRow }) {
    if (row.kind === 'header')
      return <FeedHeader view={view} endsAtRail={endsAtRail} onWelcomeLayout={onWelcomeLayout} />;
    if (row.kind === 'heading')
      return <FeedSectionHeading section={row.section} matchesTitle={matchesTitle} anchor={anchor} />;
    return (
      <View {...groupProps('article', row.label)} style={styles.row}>
        <FeedEventCard event={row.event} variant={row.variant} isActive={isActive && row.key === activeKey} />
      </View>
    );
  }

  const loadAtEnd = useLoadAtEnd(rows.length, { ...feed, loadMore: () => void feed.loadMore() });

  // Show the end of the feed only after the last page. A city without events may still have guides.
  const isAtEnd = status !== 'skeleton' && !endsAtRail && !feed.hasMore;
  const footer = (
    <>
      {shownRows.length === 0 && <FeedEmpty view={view} />}
      {status === 'events' && feed.isLoadingMore && (
        <LoadingState variant="spinner" testID="events-feed-load-more" />
      )}
      {isAtEnd && !view.isNarrowed && view.cityKey && (
        // If the script of the guides can't be loaded, the rest of the feed must stay.
        <FeedItemErrorBoundary component="HomeGuides" entityId={view.cityKey}>
          <HomeGuides cityKey={view.cityKey} cityName={anchor.cityLabel} events={feed.events} />
        </FeedItemErrorBoundary>
      )}
      {status === 'events' && isAtEnd && (
        <Text variant="tabLabel" color="v3TextMuted" style={styles.trustNote}>
          {t('home.v6Discover.trustNote')}
        </Text>
      )}
    </>
  );

  return (
    <FeedCardContext value={cardActions}>
      <FlatList
        {...LIST_WINDOW}
        {...listProps}
        ref={listRef}
        data={[HEADER, ...shownRows]}
        {...LONG_LIST}
        renderItem={renderRow}
        ListFooterComponent={footer}
        ListFooterComponentStyle={styles.footer}
        refreshControl={<AppRefreshControl refreshing={view.refreshing} onRefresh={view.refresh} />}
        onEndReached={shownRows.length > 0 ? loadAtEnd : null}
        onEndReachedThreshold={0.5}
        removeClippedSubviews
        keyboardDismissMode={resolveFrameSyncedKeyboardDismissMode()}
        keyboardShouldPersistTaps="handled"
        showsVerticalScrollIndicator={false}
        onLayout={onListLayout}
        contentContainerStyle={[styles.content, { minHeight }]}
        testID="home-events-feed"
      />
      <Announcement id={view.listKey} text={view.isFillingUp ? undefined : outcome} />
    </FeedCardContext>
  );
}

const styles = StyleSheet.create({
  content: { flexGrow: 1, paddingTop: 4 },
  // Centres the empty state in the remaining space of the screen.
  footer: { flexGrow: 1 },
  row: { paddingTop: 12, paddingHorizontal: Spacing.screenPadding },
  trustNote: {
    paddingTop: 24,
    paddingBottom: 72,
    paddingHorizontal: 32,
    textAlign: 'center',
    fontWeight: '400',
  },
});
