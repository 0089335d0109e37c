import { useCallback, useState } from 'react';

import { openLocalMap } from '@/domain/map/view/localSteps';
import { INITIAL_MAP_VIEW, type MapViewState, type MapViewStep } from '@/domain/map/view/mapViewState';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

export type MapStepper = (step: MapViewStep | ((view: MapViewState) => MapViewStep)) => void;

/** Opens directly on the globe if another screen asked for it, to avoid loading the city map first. */
function createInitialView(): MapViewState {
  const { pendingMapScope, pendingSharedCity, pendingSharedCollection } = useHomeNavigationStore.getState();
  const wantsGlobe = pendingMapScope === 'global' || pendingSharedCity || pendingSharedCollection;
  return { ...INITIAL_MAP_VIEW, zoomLevel: wantsGlobe ? 'global' : 'local' };
}

export function useMapView(homeCityKey: string): [MapViewState, MapStepper] {
  const [view, setView] = useState(createInitialView);
  const step = useCallback<MapStepper>(
    (next) => setView((current) => ({ ...current, ...(typeof next === 'function' ? next(current) : next) })),
    [],
  );

  const [shownCityKey, setShownCityKey] = useState(homeCityKey);
  if (shownCityKey !== homeCityKey) {
    setShownCityKey(homeCityKey);
    if (view.zoomLevel === 'local') step(openLocalMap(view, null));
  }

  return [view, step];
}
