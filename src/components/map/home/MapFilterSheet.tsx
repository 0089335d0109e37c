import { useAppTranslation } from '@i18n/useAppTranslation';

import { FilterSheet } from '@/components/home/filters/FilterSheet';
import { NO_FILTER_SELECTION } from '@/domain/home/filters/filterSelection';
import { changeFilters } from '@/domain/map/view/localSteps';
import { NO_MAP_FILTERS } from '@/domain/map/view/mapFilters';
import { useHomeFilter } from '@/hooks/home/homeFilterContext';
import type { MapState } from '@/hooks/map/useMapState';
import { useMapFilterSections } from '@/hooks/map/view/useMapFilterSections';
import type { MapLocation } from '@/hooks/map/view/useMapLocation';

export function MapFilterSheet({ map, location }: { map: MapState; location: MapLocation }) {
  const { t } = useAppTranslation();
  const { filterDrawerOpen, setFilterDrawerOpen, setSelection } = useHomeFilter();

  function reset() {
    setSelection(NO_FILTER_SELECTION);
    map.step((view) => changeFilters(view, NO_MAP_FILTERS));
  }

  return (
    <FilterSheet
      visible={filterDrawerOpen}
      title={t('home.map.filterSheetTitle')}
      sections={useMapFilterSections(map, location)}
      resetLabel={t('home.filters.reset')}
      applyLabel={t('home.filters.apply')}
      onReset={reset}
      onClose={() => setFilterDrawerOpen(false)}
    />
  );
}
