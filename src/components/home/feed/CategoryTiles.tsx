import { memo } from 'react';
import { StyleSheet, View } from 'react-native';

import { Rail } from '@design/layout/Rail';
import { Text } from '@design/text/Text';
import { useFontScale } from '@design/text/useFontScale';
import { Spacing } from '@design/tokens/spacing';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { CATEGORY_TILES } from '@/domain/home/filters/filterOptions';
import { useHomeFilter } from '@/hooks/home/homeFilterContext';

import { OvMoodCard } from './OvMoodCard';

const ICONS = {
  music: 'musical-notes',
  nightlife: 'moon',
  food: 'restaurant',
  fitness: 'barbell',
  sports: 'football',
  art: 'color-palette',
  community: 'people',
  family: 'balloon',
  festival: 'sparkles',
} as const;

const MAX_FONT_SCALE = 1.4;

export const CategoryTiles = memo(function CategoryTiles() {
  const { t } = useAppTranslation();
  const width = 169 * Math.min(useFontScale(), MAX_FONT_SCALE);
  const { eventCategoryFilter: selectedKey, setEventCategoryFilter, searchQuery } = useHomeFilter();
  if (searchQuery.trim()) return null;

  return (
    <View style={styles.block} testID="home-event-category-filters">
      <Text role="heading" variant="sectionHeading" maxFontSizeMultiplier={1.35} style={styles.title}>
        {t('home.eventCategoryTitle')}
      </Text>
      <Rail gap={Spacing.cardGap}>
        {CATEGORY_TILES.map(({ key, labelKey }, index) => (
          <OvMoodCard
            key={key}
            eyebrow={t('home.eventCategoryEyebrow')}
            label={t(labelKey)}
            tone={index % 2 === 0 ? 'mint' : 'green'}
            icon={ICONS[key]}
            selected={key === selectedKey}
            maxFontSizeMultiplier={MAX_FONT_SCALE}
            onPress={() => setEventCategoryFilter(key === selectedKey ? null : key)}
            style={{ width }}
            testID={`home-event-category-${key}`}
          />
        ))}
      </Rail>
    </View>
  );
});

const styles = StyleSheet.create({
  block: { gap: 12 },
  title: { paddingHorizontal: Spacing.screenPadding },
});
