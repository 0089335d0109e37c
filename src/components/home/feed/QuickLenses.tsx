import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { Touchable } from '@design/buttons/Touchable';
import { Text } from '@design/text/Text';
import { useEditionStyles } from '@design/theme/theme';
import { Colors } from '@design/tokens/colors';
import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  findSelectedLens,
  LENS_SECTIONS,
  QUICK_LENSES,
  type QuickLens,
  withSection,
} from '@/domain/home/filters/filterSelection';
import type { DiscoveryAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useLensBlocks } from '@/hooks/home/filters/useLensBlocks';
import { useHomeFilter } from '@/hooks/home/homeFilterContext';

export function QuickLenses({ anchor }: { anchor: DiscoveryAnchor }) {
  const { t } = useAppTranslation();
  const styles = useEditionStyles(sheet);
  const { quickFilter, activeFilters, setSelection } = useHomeFilter();
  const selectedLens = findSelectedLens(activeFilters);

  const blocks = useLensBlocks(anchor);
  function explainUnavailable(lens: QuickLens) {
    const city = anchor.cityLabel;
    if (blocks[lens] === 'no_position') return t('home.v41Discover.requiresLocation');
    if (blocks[lens] === 'not_at_destination') return t('home.v41Discover.nearMeTravelBlocked', { city });
    return blocks[lens] ? t('home.v41Discover.tonightTravelBlocked', { city }) : undefined;
  }

  // A lens that a new trip has blocked would leave the feed empty. A position may still be on its way.
  const isSelectionBlocked = blocks[selectedLens] !== null && blocks[selectedLens] !== 'no_position';
  useEffect(() => {
    if (isSelectionBlocked) setSelection({ activeFilters: withSection(activeFilters, undefined) });
  }, [activeFilters, isSelectionBlocked, setSelection]);

  return (
    <View style={styles.row} testID="home-v41-quick-filters">
      {QUICK_LENSES.map((lens) => {
        const hint = explainUnavailable(lens);
        const isSelected = lens === selectedLens && !quickFilter;
        return (
          <Touchable
            key={lens}
            accessibilityHint={hint}
            disabled={hint !== undefined}
            selected={isSelected}
            onPress={() =>
              setSelection({
                quickFilter: null,
                activeFilters: withSection(activeFilters, LENS_SECTIONS[lens]),
              })
            }
            style={[styles.lens, isSelected && styles.selected, hint !== undefined && styles.disabled]}
            testID={`home-v41-filter-${lens}`}
          >
            <Text
              variant="navigation"
              color={isSelected ? 'v3Accent' : 'v3TextSecondary'}
              numberOfLines={2}
              maxFontSizeMultiplier={2}
              style={[styles.label, isSelected && styles.bold]}
            >
              {t(`home.v41Discover.${lens}`)}
            </Text>
          </Touchable>
        );
      })}
    </View>
  );
}

const sheet = StyleSheet.create({
  row: { flexDirection: 'row', borderBottomWidth: 1, borderColor: Colors.divider },
  lens: {
    flex: 1,
    minHeight: 44,
    justifyContent: 'center',
    marginBottom: -1,
    borderBottomWidth: 2,
    borderColor: 'transparent',
  },
  selected: { borderColor: Colors.v3Accent },
  disabled: { opacity: 0.52 },
  label: { textAlign: 'center' },
  bold: { fontWeight: '700' },
});
