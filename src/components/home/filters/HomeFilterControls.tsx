import { StyleSheet } from 'react-native';

import { IconButton } from '@design/buttons/IconButton';
import { useResponsive } from '@design/layout/useResponsive';
import { Text } from '@design/text/Text';
import { useAppTranslation } from '@i18n/useAppTranslation';

import { lazyScreen } from '@/components/shell/lazyScreen';
import { joinLine } from '@/domain/events/labels/displayText';
import { describeFilterSelection, selectionForView } from '@/domain/home/filters/filterSelection';
import type { HomeView } from '@/domain/home/homeViews';
import type { DiscoveryAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useHomeFilter } from '@/hooks/home/homeFilterContext';
import { useHasOpened } from '@/hooks/shell/useHasOpened';

const EventFilterSheet = lazyScreen((screens) => screens.EventFilterSheet, null);

interface HomeFilterControlsProps {
  anchor: DiscoveryAnchor;
  currentView: HomeView;
}

export function HomeFilterControls({ anchor, currentView }: HomeFilterControlsProps) {
  const { t } = useAppTranslation();
  const { isCompact, isTablet } = useResponsive();
  const filter = useHomeFilter();
  const isSheetOpen = filter.filterDrawerOpen && currentView !== 'map';
  const hasSheetOpened = useHasOpened(isSheetOpen);
  const labels = describeFilterSelection(selectionForView(filter, currentView), t);
  const summary = joinLine(...labels);

  // Matchday has no filters.
  if (currentView === 'world_cup') return null;

  return (
    <>
      {summary && !isCompact ? (
        <Text
          variant="metadata"
          aria-label={summary}
          color="v3Accent"
          numberOfLines={1}
          style={styles.summary}
          testID="home-filter-summary"
        >
          {/* Beside the buttons, a phone has room for only one filter. If there are more, show their number. */}
          {labels.length > 1 && !isTablet ? labels.length : summary}
        </Text>
      ) : null}
      <IconButton
        icon={summary ? 'options' : 'options-outline'}
        accessibilityLabel={t('home.filters.title')}
        aria-expanded={filter.filterDrawerOpen}
        color={summary ? 'v3Accent' : 'v3TextSecondary'}
        size={40}
        onPress={() => filter.setFilterDrawerOpen(true)}
        testID="home-filter-button"
      />
      {hasSheetOpened && <EventFilterSheet anchor={anchor} currentView={currentView} visible={isSheetOpen} />}
    </>
  );
}

const styles = StyleSheet.create({
  summary: { flexShrink: 1, fontWeight: '600' },
});
