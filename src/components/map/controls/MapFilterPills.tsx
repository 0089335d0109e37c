/*
 * Shows the map's filters as a rail of pills over the map. The parent owns the active category: a
 * press only reports the new one, and the rail changes when it comes back as a prop.
 */
import { StyleSheet } from 'react-native';

import { ChoiceRail } from '@design/choices/ChoiceRail';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { type MapFilterCategory, MORE_MAP_CATEGORIES } from '@/domain/map/lenses/lensFilters';
import { PRIMARY_MAP_CATEGORIES } from '@/domain/map/view/mapFilters';

import { MapOverlay } from '../overlays/MapOverlay';

type MapFilterPillsProps = {
  activeCategory: MapFilterCategory;
  onChange: (category: MapFilterCategory) => void;
};

/**
 * The primary categories come first, and this order is the order on screen. A category that stood
 * in both lists would appear twice.
 */
const LENSES = [...PRIMARY_MAP_CATEGORIES, ...MORE_MAP_CATEGORIES];

export function MapFilterPills({ activeCategory, onChange }: MapFilterPillsProps) {
  const { t } = useAppTranslation();
  // The category's value is also its translation key and part of its test ID. A new category thus
  // needs a text under mapFilters, which is used alone on the pill and inside a longer sentence
  // for screen readers.
  return (
    <MapOverlay style={styles.rail}>
      <ChoiceRail
        bleeds
        role="button"
        choices={LENSES.map((value) => ({
          value,
          label: t(`mapFilters.${value}`),
          accessibilityLabel: t('mapFilters.a11y', { label: t(`mapFilters.${value}`) }),
          testID: `map-filter-pill-${value}`,
        }))}
        value={activeCategory}
        onChange={onChange}
        contentContainerStyle={styles.pills}
      />
    </MapOverlay>
  );
}

const styles = StyleSheet.create({
  rail: { alignSelf: 'stretch' },
  pills: { paddingVertical: 2 },
});
