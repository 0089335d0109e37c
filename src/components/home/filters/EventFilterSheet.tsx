import { useAppTranslation } from '@i18n/useAppTranslation';

import type { DiscoveryAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useEventFilterSections } from '@/hooks/home/filters/useEventFilterSections';
import { useHomeFilter } from '@/hooks/home/homeFilterContext';

import { FilterSheet } from './FilterSheet';
import { HomeFilterPreferences } from './HomeFilterPreferences';

/** What the header's filter button opens, unless the view has a sheet of its own. */
export function EventFilterSheet({ anchor, visible }: { anchor: DiscoveryAnchor; visible: boolean }) {
  const { t } = useAppTranslation();
  const { resetFilters, setFilterDrawerOpen } = useHomeFilter();

  return (
    <FilterSheet
      visible={visible}
      title={t('home.filters.title')}
      sections={useEventFilterSections(anchor)}
      resetLabel={t('home.filters.reset')}
      applyLabel={t('home.filters.apply')}
      advancedLabel={t('home.presets.title')}
      advancedContent={<HomeFilterPreferences />}
      onReset={resetFilters}
      onClose={() => setFilterDrawerOpen(false)}
    />
  );
}
