import { StyleSheet, View } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { ChoiceRail } from '@design/choices/ChoiceRail';
import { SearchField } from '@design/forms/SearchField';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  type SearchCategory,
  searchCategoryLabel,
  searchCategoryPills,
} from '@/domain/search/searchCategories';

interface SearchHeaderProps {
  query: string;
  category: SearchCategory | null;
  onChangeQuery: (query: string) => void;
  onSubmitQuery: (query: string) => void;
  onSelectCategory: (category: SearchCategory | null) => void;
  onOpenFilters: () => void;
  onClose: () => void;
}

export function SearchHeader({ query, category, onSelectCategory, ...props }: SearchHeaderProps) {
  const { t } = useAppTranslation();
  return (
    <View style={styles.header}>
      <View style={styles.fieldRow}>
        <IconButton
          icon="arrow-back"
          variant="plain"
          accessibilityLabel={t('home.searchOverlay.close')}
          onPress={props.onClose}
          testID="search-close"
        />
        <View style={styles.field}>
          <SearchField
            autoFocus={query === ''}
            value={query}
            onChangeText={props.onChangeQuery}
            onSubmitEditing={() => props.onSubmitQuery(query)}
            placeholder={t('home.searchPlaceholder')}
            accessibilityLabel={t('common.search')}
            testID="home-search-field"
          />
        </View>
        <IconButton
          icon="options-outline"
          variant="plain"
          accessibilityLabel={t('home.searchOverlay.filters')}
          onPress={props.onOpenFilters}
          testID="search-filters"
        />
      </View>
      <ChoiceRail
        label={t('home.searchOverlay.categories')}
        role="button"
        choices={searchCategoryPills.map((value) => ({
          value,
          label: searchCategoryLabel(value) ?? value,
          testID: `search-pill-${value}`,
        }))}
        value={category ?? undefined}
        onChange={(pressed) => onSelectCategory(pressed === category ? null : pressed)}
        contentContainerStyle={styles.pills}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  header: { gap: 10, paddingBottom: 8 },
  fieldRow: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: 4 },
  field: { flex: 1 },
  pills: { paddingHorizontal: Spacing.screenPadding },
});
