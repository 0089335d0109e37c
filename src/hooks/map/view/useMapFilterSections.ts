import { useAppTranslation } from '@i18n/useAppTranslation';

import { isOneOf } from '@/core/values/read';
import type { FilterSheetSection } from '@/domain/home/filters/filterSheetSection';
import { areaFilterRegion } from '@/domain/map/areas/areaFilters';
import { ALL_MAP_AREAS_ID } from '@/domain/map/areas/areaResolution';
import { type MapFilterCategory, MORE_MAP_CATEGORIES } from '@/domain/map/lenses/lensFilters';
import { MAP_RADIUS_FILTERS } from '@/domain/map/mapRadius';
import { atPinZoom, listEventPositions } from '@/domain/map/view/focusRegions';
import { changeFilters, openLocalMap } from '@/domain/map/view/localSteps';
import { MAP_CONTENT_MODES, type MapFilters, PRIMARY_MAP_CATEGORIES } from '@/domain/map/view/mapFilters';
import { switchScope } from '@/domain/map/view/worldSteps';
import { useHomeFilter } from '@/hooks/home/homeFilterContext';

import type { MapState } from '../useMapState';
import type { MapLocation } from './useMapLocation';

function chips<Key extends string>(
  section: Pick<FilterSheetSection, 'key' | 'title'>,
  keys: readonly Key[],
  choice: { label: (key: Key) => string; selected?: string; choose: (key: Key) => void },
): FilterSheetSection {
  return {
    ...section,
    mode: 'chips',
    options: keys.map((key) => ({ key, label: choice.label(key) })),
    selectedKeys: keys.filter((key) => key === choice.selected),
    onToggle: (key) => isOneOf(key, keys) && choice.choose(key),
  };
}

export function useMapFilterSections(
  { view, step, areaFilters, events, frame }: MapState,
  { nearMe }: MapLocation,
): FilterSheetSection[] {
  const { t } = useAppTranslation();
  const { setFilterDrawerOpen } = useHomeFilter();
  const { contentMode, lens, areaId, radius } = view.filters;
  const change = (changes: Partial<MapFilters>) => step(changeFilters(view, changes));
  const findArea = (id: string) => areaFilters.find((area) => area.id === id);
  const lenses = { label: (key: MapFilterCategory) => t(`mapFilters.${key}`), selected: lens };

  // An area is visible only on the city map. If it is selected on the globe, open that map.
  function chooseArea(id: string) {
    const region = areaFilterRegion(findArea(id) ?? {});
    const opened =
      region && openLocalMap(view, atPinZoom(region, listEventPositions(events), frame), view.drillTarget);
    step({ ...opened, ...changeFilters(view, { areaId: id }) });
  }

  function showWorld() {
    setFilterDrawerOpen(false);
    step(switchScope(view, 'global'));
  }

  const sections = [
    chips({ key: 'map-content', title: t('home.map.showOnMap') }, MAP_CONTENT_MODES, {
      label: (key) => t(`home.map.contentMode.${key}`),
      selected: contentMode,
      choose: (key) => change({ contentMode: key }),
    }),
    chips({ key: 'map-primary-lenses', title: t('home.filters.title') }, PRIMARY_MAP_CATEGORIES, {
      ...lenses,
      choose: (key) => change({ lens: key }),
    }),
    chips({ key: 'lenses', title: t('home.map.moreLenses') }, MORE_MAP_CATEGORIES, {
      ...lenses,
      choose: (key) => change({ lens: key === lens ? 'all' : key }),
    }),
    areaFilters.length > 1 &&
      chips(
        { key: 'areas', title: t('home.map.areaFilters') },
        areaFilters.map(({ id }) => id),
        {
          label: (id) => (id === ALL_MAP_AREAS_ID ? t('map.areaFilterAll') : (findArea(id)?.label ?? id)),
          selected: areaId,
          choose: chooseArea,
        },
      ),
    chips(
      { key: 'radius', title: t('home.map.radiusTitle') },
      MAP_RADIUS_FILTERS.map(({ id }) => id),
      {
        label: (id) => t(`home.map.radius.${id}`),
        selected: radius,
        choose: (id) => (id === 'nearby' ? void nearMe({ setsRadius: true }) : change({ radius: id })),
      },
    ),
    view.zoomLevel === 'local' &&
      chips({ key: 'scope', title: t('home.map.mapView') }, ['world'], {
        label: () => t('home.map.worldToggle'),
        choose: showWorld,
      }),
  ];
  return sections.flatMap((section) => section || []);
}
