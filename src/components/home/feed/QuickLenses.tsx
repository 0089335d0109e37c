import { useEffect } from 'react';
import { StyleSheet } from 'react-native';

import { ChoiceRail } from '@design/choices/ChoiceRail';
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

  // Clear a lens that a new trip has blocked, because the feed would be empty. Keep a lens that is blocked only because
  // the device's position is unknown.
  const isSelectionBlocked = blocks[selectedLens] !== null && blocks[selectedLens] !== 'no_position';
  useEffect(() => {
    if (isSelectionBlocked) setSelection({ activeFilters: withSection(activeFilters, undefined) });
  }, [activeFilters, isSelectionBlocked, setSelection]);

  return (
    <ChoiceRail
      look="tabs"
      role="button"
      fits
      choices={QUICK_LENSES.map((value) => {
        const hint = explainUnavailable(value);
        return {
          value,
          label: t(`home.v41Discover.${value}`),
          accessibilityHint: hint,
          disabled: hint !== undefined,
          testID: `home-v41-filter-${value}`,
        };
      })}
      value={quickFilter ? undefined : selectedLens}
      onChange={(lens) =>
        setSelection({ quickFilter: null, activeFilters: withSection(activeFilters, LENS_SECTIONS[lens]) })
      }
      style={styles.row}
      testID="home-v41-quick-filters"
    />
  );
}

const sheet = StyleSheet.create({ row: { borderBottomWidth: 1, borderColor: Colors.divider } });
