import { createContext, type ReactNode, useContext, useMemo, useState } from 'react';

import { isKeyOf } from '@/core/values/read';
import { type FilterSelection, NO_FILTER_SELECTION } from '@/domain/home/filters/filterSelection';
import type { GlobeCityFocusTarget } from '@/domain/home/mapTargets';
import type { MapSearchFlyTarget } from '@/domain/map/camera/flyTargets';
import type { MapSearchResult } from '@/domain/map/data/mapEvents';
import {
  areSceneSearchParsedQueriesEqual,
  type SceneSearchParsedQuery,
} from '@/domain/search/scene/parsedQuery';
import type { SearchCategory } from '@/domain/search/searchCategories';

export interface HomeFilterState extends FilterSelection {
  searchQuery: string;
  searchIntentQuery: string | null;
  searchCategory: SearchCategory | null;
  sceneSearchParsed: SceneSearchParsedQuery | null;
  showSearch: boolean;
  filterDrawerOpen: boolean;
  mapSearchFlyTarget: MapSearchFlyTarget | null;
  mapSearchEventSnapshot: MapSearchResult | null;
  globeCityFocusTarget: GlobeCityFocusTarget | null;
  /** The traveller asked for the whole city, and not only the days of the trip. */
  browseFullTravelCity: boolean;
}

const NOTHING_CHOSEN = {
  ...NO_FILTER_SELECTION,
  searchQuery: '',
  searchIntentQuery: null,
  searchCategory: null,
  sceneSearchParsed: null,
};

const INITIAL_STATE: HomeFilterState = {
  ...NOTHING_CHOSEN,
  showSearch: false,
  filterDrawerOpen: false,
  mapSearchFlyTarget: null,
  mapSearchEventSnapshot: null,
  globeCityFocusTarget: null,
  browseFullTravelCity: false,
};

function withChanges(state: HomeFilterState, changes: Partial<HomeFilterState>): HomeFilterState {
  const isNew = Object.entries(changes).some(
    ([field, value]) => isKeyOf(state, field) && state[field] !== value,
  );
  return isNew ? { ...state, ...changes } : state;
}

function createSetters(update: (change: (state: HomeFilterState) => HomeFilterState) => void) {
  const set = (changes: Partial<HomeFilterState>) => update((state) => withChanges(state, changes));
  const setterOf =
    <Field extends keyof HomeFilterState>(field: Field) =>
    (value: HomeFilterState[Field]) =>
      set({ [field]: value });

  return {
    setQuickFilter: setterOf('quickFilter'),
    setEventCategoryFilter: setterOf('eventCategoryFilter'),
    setActiveFilters: setterOf('activeFilters'),
    setSearchQuery: setterOf('searchQuery'),
    setSearchIntentQuery: setterOf('searchIntentQuery'),
    setSearchCategory: setterOf('searchCategory'),
    setShowSearch: setterOf('showSearch'),
    setFilterDrawerOpen: setterOf('filterDrawerOpen'),
    setMapSearchFlyTarget: setterOf('mapSearchFlyTarget'),
    setMapSearchEventSnapshot: setterOf('mapSearchEventSnapshot'),
    setGlobeCityFocusTarget: setterOf('globeCityFocusTarget'),
    setBrowseFullTravelCity: setterOf('browseFullTravelCity'),
    setSceneSearchParsed: (parsed: SceneSearchParsedQuery | null) =>
      update((state) =>
        areSceneSearchParsedQueriesEqual(state.sceneSearchParsed, parsed)
          ? state
          : { ...state, sceneSearchParsed: parsed },
      ),
    setSelection: (selection: Partial<FilterSelection>) => set(selection),
    resetFilters: () => set(NOTHING_CHOSEN),
  };
}

const HomeFilterContext = createContext({ ...INITIAL_STATE, ...createSetters(() => undefined) });

/** One filter state for the header, the search, the filter sheet and every view of the home tab. */
export function HomeFilterProvider({ children }: { children: ReactNode }) {
  const [state, setState] = useState(INITIAL_STATE);
  const [setters] = useState(() => createSetters(setState));
  const value = useMemo(() => ({ ...state, ...setters }), [state, setters]);

  return <HomeFilterContext value={value}>{children}</HomeFilterContext>;
}

export function useHomeFilter() {
  return useContext(HomeFilterContext);
}
