import { StyleSheet } from 'react-native';

import { OvChip } from '@design/buttons/OvChip';
import { Rail } from '@design/layout/Rail';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { type MapFilterCategory, MORE_MAP_CATEGORIES } from '@/domain/map/lenses/lensFilters';
import { PRIMARY_MAP_CATEGORIES } from '@/domain/map/view/mapFilters';

type MapFilterPillsProps = {
  activeCategory: MapFilterCategory;
  onChange: (category: MapFilterCategory) => void;
};

const LENSES = [...PRIMARY_MAP_CATEGORIES, ...MORE_MAP_CATEGORIES];

export function MapFilterPills({ activeCategory, onChange }: MapFilterPillsProps) {
  const { t } = useAppTranslation();
  return (
    <Rail bleeds style={styles.rail} contentContainerStyle={styles.pills}>
      {LENSES.map((lens) => (
        <OvChip
          key={lens}
          compact
          label={t(`mapFilters.${lens}`)}
          accessibilityLabel={t('mapFilters.a11y', { label: t(`mapFilters.${lens}`) })}
          selected={lens === activeCategory}
          onPress={() => onChange(lens)}
          testID={`map-filter-pill-${lens}`}
        />
      ))}
    </Rail>
  );
}

const styles = StyleSheet.create({
  rail: { alignSelf: 'stretch' },
  pills: { paddingVertical: 2 },
});
