import { router } from 'expo-router';
import { type ComponentProps, type ReactElement, type ReactNode, useEffect, useState } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { ChoiceRail } from '@design/choices/ChoiceRail';
import { AppRefreshControl } from '@design/layout/AppRefreshControl';
import { LONG_LIST } from '@design/layout/longList';
import { Screen } from '@design/layout/Screen';
import { useListStart } from '@design/layout/useListStart';
import { EmptyState } from '@design/states/EmptyState';
import { InlineError } from '@design/states/InlineError';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { useHeldWhilePressed } from '@/hooks/reads/useHeldWhilePressed';
import { useLoadAtEnd } from '@/hooks/reads/useLoadAtEnd';
import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { ListSearchField } from './ListSearchField';
import { type ListPaging, NextPage } from './NextPage';
import { SubjectRowsSkeleton } from './SubjectRowsSkeleton';

export type ListEmptyState = Pick<
  ComponentProps<typeof EmptyState>,
  'title' | 'body' | 'icon' | 'actionLabel' | 'onAction'
>;

interface FilterListScreenProps<Item, Filter extends string> {
  title: string;
  actions?: ReactNode;
  toolbar?: ReactNode;
  filters?: readonly { id: Filter; label: string; accessibilityHint?: string; count?: number }[];
  selectedFilter?: Filter;
  onFilterChange?: (id: Filter) => void;
  /** The caller filters `items` by this text. Changes arrive as low-priority updates. */
  searchQuery?: string;
  onSearchQueryChange?: (text: string) => void;
  searchLabel?: string;
  items: readonly Item[];
  keyExtractor: (item: Item) => string;
  /** Return a memoized row, or every keystroke re-renders all rows. */
  renderItem: (item: Item) => ReactElement;
  numColumns?: number;
  isLoading?: boolean;
  onRefresh?: () => Promise<unknown>;
  /** The latest read failed, so the list still shows the result of an earlier one. */
  isOutdated?: boolean;
  outdatedMessage?: string;
  paging?: ListPaging;
  empty?: ListEmptyState;
  listHeaderComponent?: ReactElement | null;
  testID?: string;
}

export function FilterListScreen<Item, Filter extends string>({
  title,
  actions,
  toolbar,
  filters = [],
  selectedFilter,
  onFilterChange,
  searchQuery = '',
  onSearchQueryChange,
  searchLabel,
  items,
  keyExtractor,
  renderItem,
  numColumns,
  isLoading,
  onRefresh,
  isOutdated,
  outdatedMessage,
  paging,
  empty,
  listHeaderComponent,
  testID,
}: FilterListScreenProps<Item, Filter>) {
  const { t } = useAppTranslation();
  const { bottom } = useSafeAreaInsets();
  const [isRefreshing, setRefreshing] = useState(false);
  const [rows, holdWhilePressed] = useHeldWhilePressed(items, `${selectedFilter}:${searchQuery}`);

  const listRef = useListStart(searchQuery);

  // A page that hasn't loaded yet may contain results. So keep loading until an item is found.
  const isSearchingOn = !isLoading && items.length === 0 && paging?.hasMore === true && !paging.hasFailed;
  useEffect(() => {
    if (isSearchingOn && !paging.isLoadingMore) paging.loadMore();
  }, [isSearchingOn, paging]);
  const loadAtEnd = useLoadAtEnd(items.length, isSearchingOn ? undefined : paging);

  const nothing =
    empty && !paging?.hasFailed ? <EmptyState variant="card" style={styles.empty} {...empty} /> : null;

  async function refresh() {
    setRefreshing(true);
    await onRefresh?.();
    setRefreshing(false);
  }

  return (
    <Screen
      scroll={false}
      title={title}
      actions={actions}
      onBack={() => goBackOrHome(router)}
      testID={testID}
    >
      <View style={styles.controls}>
        {toolbar ? <View style={styles.inset}>{toolbar}</View> : null}
        {onSearchQueryChange && (
          <View style={styles.inset}>
            <ListSearchField
              query={searchQuery}
              onQueryChange={onSearchQueryChange}
              label={searchLabel ?? t('common.search')}
            />
          </View>
        )}
        {filters.length > 1 && (
          <ChoiceRail
            choices={filters.map(({ id, ...filter }) => ({ value: id, ...filter }))}
            value={selectedFilter}
            onChange={(id) => onFilterChange?.(id)}
            keyboardShouldPersistTaps="handled"
          />
        )}
      </View>
      <FlatList
        {...LONG_LIST}
        {...holdWhilePressed}
        ref={listRef}
        // A new `key` scrolls the list to its top when the filter changes.
        key={`${testID}:${selectedFilter}`}
        testID={testID && `${testID}-rows`}
        data={isLoading ? [] : rows}
        keyExtractor={keyExtractor}
        renderItem={({ item }) => renderItem(item)}
        numColumns={numColumns}
        refreshControl={
          onRefresh && <AppRefreshControl refreshing={isRefreshing} onRefresh={() => void refresh()} />
        }
        ListHeaderComponent={
          <>
            <InlineError
              message={isOutdated ? (outdatedMessage ?? t('errors.refreshFailed')) : null}
              onRetry={onRefresh && (() => void refresh())}
              style={styles.outdated}
            />
            {listHeaderComponent}
          </>
        }
        ListEmptyComponent={isLoading || isSearchingOn ? <SubjectRowsSkeleton count={6} /> : nothing}
        ListFooterComponent={paging && !isSearchingOn ? <NextPage {...paging} /> : null}
        onEndReached={loadAtEnd}
        onEndReachedThreshold={0.5}
        initialNumToRender={8}
        maxToRenderPerBatch={6}
        updateCellsBatchingPeriod={40}
        windowSize={9}
        keyboardShouldPersistTaps="handled"
        contentContainerStyle={[styles.inset, { paddingBottom: bottom + 20 }]}
      />
    </Screen>
  );
}

const styles = StyleSheet.create({
  controls: { gap: 12, paddingBottom: 12 },
  inset: { paddingHorizontal: Spacing.screenPadding },
  outdated: { marginBottom: 8 },
  empty: { marginTop: 16 },
});
