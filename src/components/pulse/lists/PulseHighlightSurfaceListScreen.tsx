/*
 * Shows Pulse clips in a two-column grid under filter pills, for two exported screens that differ
 * in starting tab, title and test ID. One surface hook supplies the clips, the fallback sections,
 * the anchor and the load flags, while the selected tab is local state and decides which clips
 * reach the grid. The same tab picks the text for an empty grid, with the fallback sections below
 * it. Pull-to-refresh and the retry buttons share one refresh function, and card presses in both
 * places share one open function.
 */
import { useRouter } from 'expo-router';
import { useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { AppRefreshControl } from '@design/layout/AppRefreshControl';
import { LONG_LIST } from '@design/layout/longList';
import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { Notice } from '@design/states/Notice';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import type { PulseLiveClip } from '@/domain/pulse/clips/pulseLiveClip';
import {
  filterPulseLiveListClips,
  getPulseLiveListFilters,
  resolvePulseLiveListEmptyState,
} from '@/domain/pulse/highlights/liveList';
import {
  getPulseHighlightSurfaceTabs,
  type PulseHighlightSurfaceTabId,
  resolvePulseHighlightSurfaceEmptyCopy,
} from '@/domain/pulse/highlights/surfaceTabs';
import { useOpenPulseClip } from '@/hooks/pulse/screen/useOpenPulseClip';
import { usePulseHighlightSurface } from '@/hooks/pulse/usePulseHighlightSurface';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { PulseHighlightFallbackSections } from '../clips/PulseHighlightFallbackSections';
import { PulseLiveClipCard } from '../clips/PulseLiveClipCard';
import { PulseErrorState } from '../tab/PulseErrorState';
import { PulseFilterPills } from '../tab/PulseFilterPills';
import { PulseLoadingState } from '../tab/PulseLoadingState';

type ListTab = PulseHighlightSurfaceTabId | 'new';

/**
 * Puts the 'new' filter, which comes from the live list and not from the surface tabs, right after
 * 'highlights'. Tabs all, highlights, nearby would become all, highlights, new, nearby. Without a
 * 'new' filter or a 'highlights' tab, no pill is added.
 */
function listTabs(): { id: ListTab; label: string }[] {
  const fresh = getPulseLiveListFilters().filter(({ id }) => id === 'new');
  return getPulseHighlightSurfaceTabs().flatMap((tab) => (tab.id === 'highlights' ? [tab, ...fresh] : [tab]));
}

/**
 * 'new' and 'nearby' take their text from the live list. The check also narrows the type, so the
 * other resolver gets only surface tab IDs.
 */
function describeEmptyTab(tab: ListTab) {
  return tab === 'new' || tab === 'nearby'
    ? resolvePulseLiveListEmptyState(tab)
    : resolvePulseHighlightSurfaceEmptyCopy(tab, false);
}

interface PulseHighlightSurfaceListScreenProps {
  initialTab: 'all' | 'highlights';
  testID: string;
}

export function PulseHighlightsListScreen() {
  return <PulseHighlightSurfaceListScreen initialTab="highlights" testID="pulse-highlights-list" />;
}

export function PulseLiveListScreen() {
  return <PulseHighlightSurfaceListScreen initialTab="all" testID="pulse-live-list" />;
}

function PulseHighlightSurfaceListScreen({ initialTab, testID }: PulseHighlightSurfaceListScreenProps) {
  const { t } = useAppTranslation();
  const router = useRouter();
  const { bottom } = useSafeAreaInsets();
  const surface = usePulseHighlightSurface();
  const playClip = useOpenPulseClip();
  // initialTab only seeds this state. The title is read from initialTab, so it stays the same when
  // another pill is selected.
  const [tab, setTab] = useState<ListTab>(initialTab);
  // Set by the first refresh and not cleared afterwards. Until then, a read such as the first load
  // doesn't show the pull spinner.
  const [wasPulled, setPulled] = useState(false);

  const { fallbackSections, anchor } = surface;
  const clips =
    tab === 'new' ? filterPulseLiveListClips(surface.clips, tab, anchor) : surface.filterForTab(tab);
  const emptyCopy = describeEmptyTab(tab);

  // The clip is opened together with the list it was pressed in. Fallback cards are shown only
  // while the grid is empty, so an empty clips array means that the press came from one of the
  // sections.
  function open(clip: PulseLiveClip) {
    void playClip(clip, clips.length > 0 ? clips : fallbackSections.flatMap((section) => section.clips));
  }

  function refresh() {
    setPulled(true);
    void surface.refresh();
  }

  // After an error, don't show the text for a city without posts.
  const isBlocked = surface.hasFailed && !surface.hasAnyContent;
  const empty = isBlocked ? (
    <PulseErrorState errorKind={null} onRetry={refresh} />
  ) : (
    <View style={styles.empty}>
      {emptyCopy && <EmptyState variant="card" icon="play-circle-outline" {...emptyCopy} />}
      <PulseHighlightFallbackSections sections={fallbackSections} onClipPress={open} />
    </View>
  );

  return (
    <Screen
      scroll={false}
      title={t(initialTab === 'all' ? 'pulse.lists.live' : 'pulse.lists.highlights')}
      onBack={() => goBackOrHome(router)}
      testID={testID}
    >
      <View style={styles.controls}>
        <PulseFilterPills
          options={listTabs()}
          selected={tab}
          onSelect={setTab}
          contentPadding={Spacing.screenPadding}
        />
        {surface.liveSessionsUnavailable && !isBlocked && (
          <Notice
            tone="warning"
            message={t('pulse.lists.liveUnavailable')}
            actionLabel={t('common.retry')}
            onAction={refresh}
          />
        )}
      </View>
      <FlatList
        data={clips}
        numColumns={2}
        keyExtractor={({ id }) => id}
        {...LONG_LIST}
        renderItem={({ item }) => (
          <View style={styles.cell}>
            <PulseLiveClipCard clip={item} variant="grid" onPress={open} />
          </View>
        )}
        ListEmptyComponent={surface.isLoading ? <PulseLoadingState /> : empty}
        refreshControl={<AppRefreshControl refreshing={wasPulled && surface.isReading} onRefresh={refresh} />}
        columnWrapperStyle={styles.row}
        contentContainerStyle={[styles.content, { paddingBottom: bottom + 24 }]}
      />
    </Screen>
  );
}

/**
 * Each cell has 5 points of padding, which leaves 10 between two cards. The row's margin of -5
 * cancels the outer padding, so the cards line up with the pills. The width of 50% keeps a single
 * last card from filling the row.
 */
const styles = StyleSheet.create({
  controls: { gap: 12, paddingHorizontal: Spacing.screenPadding, paddingBottom: 8 },
  content: { paddingHorizontal: Spacing.screenPadding },
  row: { marginHorizontal: -5 },
  cell: { width: '50%', padding: 5 },
  empty: { gap: 24, paddingTop: 8 },
});
