import { useRouter } from 'expo-router';
import { type ComponentProps, useDeferredValue, useRef, useState } from 'react';
import { Animated, type LayoutChangeEvent, ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { KeyboardAvoider } from '@design/keyboard/KeyboardAvoider';
import { resolveFrameSyncedKeyboardDismissMode } from '@design/keyboard/keyboardDismissMode';
import { afterLayout } from '@design/layout/afterLayout';
import { AppColumn } from '@design/layout/AppColumn';
import { resolveTopSafePadding } from '@design/layout/safeArea';
import { OverlayModal, useOverlayTurn } from '@design/overlays/overlayTurns';
import { useCloseOnHistoryStep } from '@design/overlays/useCloseOnHistoryStep';
import { useSheetMotion } from '@design/overlays/useSheetMotion';
import { ListRow } from '@design/surfaces/ListRow';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { isPeopleSearchMode, type SearchCategory } from '@/domain/search/searchCategories';
import type { EventSearchResult, GlobalSearchResult } from '@/domain/search/searchResult';
import { LOCAL_PRO_TEAM_KEY_PREFIX } from '@/domain/sports/catalogs/localProTeams';
import { useActiveLiveSessions } from '@/hooks/live/useActiveLiveSessions';
import { useHeldWhilePressed } from '@/hooks/reads/useHeldWhilePressed';
import { useSearchComparison } from '@/hooks/search/decision/useSearchComparison';
import type { GlobalSearch } from '@/hooks/search/useGlobalSearch';
import { useRecentEventScenes } from '@/hooks/search/useRecentEventScenes';
import { useConnectivityPhase } from '@/hooks/shell/useConnectivityPhase';
import { openerOfSubject } from '@/services/shell/navigation/openProfile';

import { SearchComparisonDock } from '../decision/SearchComparisonDock';
import { SearchComparisonPicker } from '../decision/SearchComparisonPicker';
import { SearchDecisionSheet } from '../decision/SearchDecisionSheet';
import { SearchEventComparisonPanel } from '../decision/SearchEventComparisonPanel';
import { LiveSearchSection } from './LiveSearchSection';
import { PeopleSearch } from './PeopleSearch';
import { SearchBrowse } from './SearchBrowse';
import { SearchHeader } from './SearchHeader';
import { SearchResults } from './SearchResults';
import { SearchScenePeekSheet } from './SearchScenePeekSheet';
import { type FoundTeam, TeamSearchSection } from './TeamSearchSection';

interface SearchOverlayProps extends Pick<
  ComponentProps<typeof SearchBrowse>,
  'recentSearches' | 'suggestions' | 'onClearRecent'
> {
  visible: boolean;
  /** The text in the search field. The results may still belong to an earlier text. */
  typed: string;
  search: GlobalSearch;
  cityKey: string | null;
  cityLabel: string;
  offersCreate: boolean;
  isRequestingPlace: boolean;
  onChangeQuery: (query: string) => void;
  onSubmitQuery: (query: string) => void;
  onSelectCategory: (category: SearchCategory | null) => void;
  onOpenFilters: () => void;
  onOpenResult: (result: GlobalSearchResult) => void;
  onShowOnMap: (result: GlobalSearchResult) => void;
  onViewOnMap?: () => void;
  onCreateScene: () => void;
  onClose: () => void;
}

export function SearchOverlay({ visible, typed, search: found, ...props }: SearchOverlayProps) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const { isOpen, isOnScreen, ground, onGone } = useOverlayTurn(visible);
  const { sheetStyle } = useSheetMotion(isOpen, undefined, onGone);
  const insets = useSafeAreaInsets();
  const router = useRouter();
  const { phase } = useConnectivityPhase();
  // Results that arrive late must not move a row while the member is pressing it.
  const [search, holdWhilePressed] = useHeldWhilePressed(found, found.query + (found.category ?? ''));
  const { category, results, query } = search;

  const events = results.filter((result): result is EventSearchResult => result.type === 'event');
  const scope = JSON.stringify([query, category, search.location.backendCityKey]);
  const comparison = useSearchComparison(scope, events);
  const [decidingId, setDecidingId] = useState<string | null>(null);
  const [peekedId, setPeekedId] = useState<string | null>(null);
  const eventOf = (id: string | null) => events.find(({ eventId }) => eventId === id) ?? null;

  const live = useActiveLiveSessions({
    cityKey: props.cityKey ?? undefined,
    enabled: visible && props.cityKey !== null,
  });
  const recentScenes = useRecentEventScenes(
    events.map(({ eventId }) => eventId),
    visible && query !== '',
  );
  const list = useRef<ScrollView>(null);
  const placedList = useRef<ScrollView>(null);
  const offset = useRef({ scope, y: 0 });
  const [scrolledScope, setScrolledScope] = useState<string | null>(null);

  /**
   * Returns to the member's place when the results appear again. The results also get a new height when a drag closes the
   * keyboard. Scrolling them then would stop that drag.
   */
  function restorePlace({ nativeEvent: { layout } }: LayoutChangeEvent) {
    const isPlaced = placedList.current === list.current;
    placedList.current = layout.height > 0 ? list.current : null;
    const { y } = offset.current;
    if (!isPlaced && offset.current.scope === scope)
      afterLayout(() => list.current?.scrollTo({ y, animated: false }));
  }

  function submit(text: string) {
    props.onChangeQuery(text);
    props.onSubmitQuery(text);
  }

  function openTeam({ kind, id, label }: FoundTeam) {
    props.onSubmitQuery(label);
    const subjectKey = kind === 'pro' ? LOCAL_PRO_TEAM_KEY_PREFIX + id : id;
    openerOfSubject(router, { subjectType: 'team', subjectKey, displayName: label })();
  }

  function openEvent(event: EventSearchResult) {
    setDecidingId(null);
    setPeekedId(null);
    props.onOpenResult(event);
  }

  function goBack() {
    if (comparison.isOff) props.onClose();
    else comparison.end();
  }

  function renderBody() {
    if (isPeopleSearchMode(category, typed)) return <PeopleSearch query={typed} />;
    if (category === 'teams')
      return (
        <TeamSearchSection query={typed} cityKey={search.location.backendCityKey} onOpenTeam={openTeam} />
      );
    const isBrowsing = query === '' && !category;
    return (
      <>
        {comparison.isComparing && (
          <SearchEventComparisonPanel
            events={comparison.compared}
            recentScenes={recentScenes}
            onClear={comparison.end}
            onDecide={setDecidingId}
            onOpen={openEvent}
          />
        )}
        {category === 'live' && (
          <LiveSearchSection
            query={typed}
            sessions={live.sessions}
            isLoading={live.isLoading}
            failed={live.failed}
            hasCity={props.cityKey !== null}
            onOpenSession={(sessionId) =>
              router.push({ pathname: '/pulse/live/[sessionId]', params: { sessionId } })
            }
            testID="search-live"
          />
        )}
        {isBrowsing && (
          <SearchBrowse
            recentSearches={props.recentSearches}
            suggestions={props.suggestions}
            onSearch={submit}
            onClearRecent={props.onClearRecent}
            popular={search.recommendations}
            cityLabel={props.cityLabel}
            onOpenResult={props.onOpenResult}
          />
        )}
        {!isBrowsing && (category !== 'live' || results.length > 0) && (
          <SearchResults
            search={search}
            isOffline={phase === 'offline'}
            liveEventIds={live.liveEventIds}
            recentScenes={recentScenes}
            isRequestingPlace={props.isRequestingPlace}
            isScrolled={scrolledScope === scope}
            onSearch={submit}
            onOpenResult={props.onOpenResult}
            onShowOnMap={props.onShowOnMap}
            onViewOnMap={props.onViewOnMap}
            onSeeAllPeople={() => props.onSelectCategory('people')}
            onCompare={comparison.pick}
            onPeekScenes={setPeekedId}
            onCreateScene={props.onCreateScene}
            onOpenTeam={openTeam}
          />
        )}
        {props.offersCreate && (
          <ListRow
            icon="add-circle-outline"
            title={t('home.searchOverlay.createEvent')}
            subtitle={t('home.searchOverlay.createEventNote')}
            onPress={props.onCreateScene}
            testID="search-create-event"
          />
        )}
      </>
    );
  }

  // After a typed letter, only the search field renders immediately. The results follow in a deferred render, which the
  // next letter can interrupt.
  const body = useDeferredValue(renderBody());
  if (!isOnScreen) return null;
  return (
    <OverlayModal ground={ground} aria-label={t('common.search')} onRequestClose={goBack}>
      {/* Continues behind the keyboard. Otherwise, the page below would show through while the keyboard opens. */}
      <Animated.View style={[styles.ground, sheetStyle]} />
      <KeyboardAvoider>
        <Animated.View style={[styles.window, sheetStyle]}>
          <AppColumn>
            {visible && <CloseOnHistoryStep onClose={props.onClose} />}
            <View
              accessibilityViewIsModal
              style={[styles.overlay, { paddingTop: resolveTopSafePadding(insets.top, 8) }]}
              testID="search-overlay"
            >
              <SearchHeader
                query={typed}
                category={category}
                onChangeQuery={props.onChangeQuery}
                onSubmitQuery={props.onSubmitQuery}
                onSelectCategory={props.onSelectCategory}
                onOpenFilters={props.onOpenFilters}
                onClose={goBack}
              />
              {comparison.isPicking ? (
                <SearchComparisonPicker
                  events={events}
                  selectedIds={comparison.selectedIds}
                  onToggle={comparison.toggle}
                  onCompare={comparison.compare}
                />
              ) : (
                <ScrollView
                  {...holdWhilePressed}
                  ref={list}
                  keyboardShouldPersistTaps="handled"
                  keyboardDismissMode={resolveFrameSyncedKeyboardDismissMode()}
                  scrollEventThrottle={100}
                  onScroll={({ nativeEvent }) => {
                    offset.current = { scope, y: nativeEvent.contentOffset.y };
                    if (nativeEvent.contentOffset.y > 0) setScrolledScope(scope);
                  }}
                  onLayout={restorePlace}
                  contentContainerStyle={[
                    styles.content,
                    { paddingBottom: Math.max(insets.bottom, 16) + 16 },
                  ]}
                  testID="search-results"
                >
                  {body}
                </ScrollView>
              )}
              {comparison.isComparing && (
                <SearchComparisonDock
                  count={comparison.compared.length}
                  onShow={() => list.current?.scrollTo({ y: 0, animated: true })}
                />
              )}
            </View>
          </AppColumn>
        </Animated.View>
      </KeyboardAvoider>
      <SearchScenePeekSheet
        event={eventOf(peekedId)}
        scenes={recentScenes?.get(peekedId ?? '')}
        onClose={() => setPeekedId(null)}
        onOpenEvent={openEvent}
      />
      <SearchDecisionSheet
        event={comparison.isComparing ? eventOf(decidingId) : null}
        isLive={live.liveEventIds.has(decidingId ?? '')}
        recentScenes={recentScenes?.get(decidingId ?? '')}
        onClose={() => setDecidingId(null)}
        onOpenEvent={openEvent}
      />
    </OverlayModal>
  );
}

/**
 * Mounted only while the search is visible. Otherwise, going back from a page on top of it would close the search too.
 */
function CloseOnHistoryStep({ onClose }: { onClose: () => void }) {
  useCloseOnHistoryStep(onClose);
  return null;
}

const sheet = StyleSheet.create({
  ground: { position: 'absolute', inset: 0, backgroundColor: Colors.v3Canvas },
  window: { flex: 1 },
  overlay: { flex: 1, backgroundColor: Colors.v3Canvas },
  content: { gap: 20, paddingTop: 8, paddingHorizontal: Spacing.screenPadding },
});
