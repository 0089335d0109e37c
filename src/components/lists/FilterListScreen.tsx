import { router } from 'expo-router';
import type { ComponentProps, ReactElement, ReactNode } from 'react';
import { FlatList, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { OvChip } from '@design/buttons/OvChip';
import { SearchField } from '@design/forms/SearchField';
import { Rail } from '@design/layout/Rail';
import { Screen } from '@design/layout/Screen';
import { EmptyState } from '@design/states/EmptyState';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { goBackOrHome } from '@/services/shell/navigation/leaveScreen';

import { SubjectRowsSkeleton } from './SubjectRowsSkeleton';

export type ListEmptyState = Pick<
  ComponentProps<typeof EmptyState>,
  'title' | 'body' | 'icon' | 'actionLabel' | 'onAction'
>;

interface FilterListScreenProps<Item, Filter extends string> {
  title: string;
  actions?: ReactNode;
  /** Stays above the search field. */
  toolbar?: ReactNode;
  filters?: readonly { id: Filter; label: string }[];
  selectedFilter?: Filter;
  onFilterChange?: (id: Filter) => void;
  /** The caller filters its own items. */
  searchQuery: string;
  onSearchQueryChange: (text: string) => void;
  searchLabel?: string;
  hideSearch?: boolean;
  items: readonly Item[];
  keyExtractor: (item: Item) => string;
  renderItem: (item: Item) => ReactElement;
  numColumns?: number;
  isLoading?: boolean;
  /** Without it, a list with no items shows only its header. */
  empty?: ListEmptyState;
  listHeaderComponent?: ReactElement | null;
  testID?: string;
}

/** A full-screen list under a search field and a row of filters. */
export function FilterListScreen<Item, Filter extends string>({
  title,
  actions,
  toolbar,
  filters = [],
  selectedFilter,
  onFilterChange,
  searchQuery,
  onSearchQueryChange,
  searchLabel,
  hideSearch,
  items,
  keyExtractor,
  renderItem,
  numColumns,
  isLoading,
  empty,
  listHeaderComponent,
  testID,
}: FilterListScreenProps<Item, Filter>) {
  const { t } = useAppTranslation();
  const { bottom } = useSafeAreaInsets();
  const placeholder = searchLabel ?? t('common.search');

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
        {!hideSearch && (
          <View style={styles.inset}>
            <SearchField
              value={searchQuery}
              onChangeText={onSearchQueryChange}
              placeholder={placeholder}
              accessibilityLabel={placeholder}
            />
          </View>
        )}
        {filters.length > 1 && (
          <Rail keyboardShouldPersistTaps="handled">
            {filters.map(({ id, label }) => (
              <OvChip
                key={id}
                compact
                label={label}
                selected={id === selectedFilter}
                onPress={() => onFilterChange?.(id)}
              />
            ))}
          </Rail>
        )}
      </View>
      <FlatList
        data={isLoading ? [] : items}
        keyExtractor={keyExtractor}
        renderItem={({ item }) => renderItem(item)}
        numColumns={numColumns}
        ListHeaderComponent={listHeaderComponent}
        ListEmptyComponent={
          isLoading ? (
            <SubjectRowsSkeleton count={6} />
          ) : (
            empty && <EmptyState variant="card" style={styles.empty} {...empty} />
          )
        }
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
  controls: { gap: 12, paddingBottom: 8 },
  inset: { paddingHorizontal: Spacing.screenPadding },
  empty: { marginTop: 16 },
});
