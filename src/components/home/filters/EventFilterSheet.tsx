import { useAppTranslation } from '@i18n/useAppTranslation';

import { NO_FILTER_SELECTION } from '@/domain/home/filters/filterSelection';
import type { HomeView } from '@/domain/home/homeViews';
import type { DiscoveryAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useEventFilterSections } from '@/hooks/home/filters/useEventFilterSections';
import { useHomeFilter } from '@/hooks/home/homeFilterContext';

import { FilterSheet } from './FilterSheet';
import { HomeFilterPreferences } from './HomeFilterPreferences';

interface EventFilterSheetProps {
  anchor: DiscoveryAnchor;
  currentView: HomeView;
  visible: boolean;
}

export function EventFilterSheet({ anchor, currentView, visible }: EventFilterSheetProps) {
  const { t } = useAppTranslation();
  const { setSelection, setFilterDrawerOpen } = useHomeFilter();

  return (
    <FilterSheet
      visible={visible}
      title={t('home.filters.title')}
      sections={useEventFilterSections(anchor, currentView)}
      resetLabel={t('home.filters.reset')}
      applyLabel={t('home.filters.apply')}
      advancedLabel={t('home.presets.title')}
      advancedContent={currentView === 'events' && <HomeFilterPreferences />}
      onReset={() => setSelection(NO_FILTER_SELECTION)}
      onClose={() => setFilterDrawerOpen(false)}
    />
  );
}
