import { createContext, type ReactNode, useContext, useMemo, useState } from 'react';

import { isKeyOf } from '@/core/values/read';
import { statesLanguage } from '@/domain/discovery/filters/eventFilters';
import type { applyHomeTextFilter } from '@/domain/discovery/filters/homeSearch';
import { type FilterSelection, NO_FILTER_SELECTION } from '@/domain/home/filters/filterSelection';
import type { GlobeCityFocusTarget } from '@/domain/home/mapTargets';
import type { MapSearchFlyTarget } from '@/domain/map/camera/flyTargets';
import type { MapSearchResult } from '@/domain/map/data/mapEvents';
import {
  areSceneSearchParsedQueriesEqual,
  type SceneSearchParsedQuery,
} from '@/domain/search/scene/parsedQuery';
import type { SceneSearchLocation } from '@/domain/search/scene/sceneScopeMatching';
import type { SearchCategory } from '@/domain/search/searchCategories';
import { useHomeSearchableEventsStore } from '@/stores/home/useHomeSearchableEventsStore';

export interface HomeFilterState extends FilterSelection {
  searchQuery: string;
  searchIntentQuery: string | null;
  searchCategory: SearchCategory | null;
  /** If this or `sceneSearchLocation` is null, the views search for the plain text. */
  sceneSearchParsed: SceneSearchParsedQuery | null;
  sceneSearchLocation: SceneSearchLocation | null;
  /** Loaded together with the search, so it is null before that. */
  applyTextFilter: typeof applyHomeTextFilter | null;
  searchOffersCreate: boolean;
  showSearch: boolean;
  filterDrawerOpen: boolean;
  mapSearchFlyTarget: MapSearchFlyTarget | null;
  mapSearchEventSnapshot: MapSearchResult | null;
  globeCityFocusTarget: GlobeCityFocusTarget | null;
  /** The member asked to see all of the city's events, not only those on the days of their trip. */
  browseFullTravelCity: boolean;
}

const NO_SEARCH = {
  searchQuery: '',
  searchIntentQuery: null,
  searchCategory: null,
  sceneSearchParsed: null,
  sceneSearchLocation: null,
  searchOffersCreate: false,
  mapSearchEventSnapshot: null,
};

const INITIAL_STATE: HomeFilterState = {
  ...NO_FILTER_SELECTION,
  ...NO_SEARCH,
  applyTextFilter: null,
  showSearch: false,
  filterDrawerOpen: false,
  mapSearchFlyTarget: null,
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
    /** A new text hasn't been parsed yet, so clear the old result. */
    setSearchQuery: (searchQuery: string) =>
      update((state) =>
        searchQuery === state.searchQuery
          ? state
          : { ...state, searchQuery, sceneSearchParsed: null, sceneSearchLocation: null },
      ),
    setSearchIntentQuery: setterOf('searchIntentQuery'),
    setSearchCategory: setterOf('searchCategory'),
    setSceneSearchLocation: setterOf('sceneSearchLocation'),
    setApplyTextFilter: setterOf('applyTextFilter'),
    setSearchOffersCreate: setterOf('searchOffersCreate'),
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
    clearSearch: () => set(NO_SEARCH),
    resetFilters: () => set({ ...NO_FILTER_SELECTION, ...NO_SEARCH }),
  };
}

const HomeFilterContext = createContext({
  ...INITIAL_STATE,
  offersLanguages: false,
  ...createSetters(() => undefined),
});

export function HomeFilterProvider({ children }: { children: ReactNode }) {
  const [state, setState] = useState(INITIAL_STATE);
  const [setters] = useState(() => createSetters(setState));
  // Few events state their language. If none does, ignore the language filter of a preset, because it would hide them
  // all.
  const offersLanguages = useHomeSearchableEventsStore((store) =>
    store.searchableEvents.some(statesLanguage),
  );
  const activeFilters = useMemo(() => {
    const { activeFilters: chosen } = state;
    return offersLanguages || chosen.languages.length === 0 ? chosen : { ...chosen, languages: [] };
  }, [offersLanguages, state]);
  const value = useMemo(
    () => ({ ...state, ...setters, activeFilters, offersLanguages }),
    [activeFilters, offersLanguages, setters, state],
  );

  return <HomeFilterContext value={value}>{children}</HomeFilterContext>;
}

/** Stops updates while the search covers the views. */
export function CoveredHomeFilter({ isCovered, children }: { isCovered: boolean; children: ReactNode }) {
  const current = useHomeFilter();
  const [shown, setShown] = useState(current);
  if (!isCovered && shown !== current) setShown(current);
  return <HomeFilterContext value={isCovered ? shown : current}>{children}</HomeFilterContext>;
}

export function useHomeFilter() {
  return useContext(HomeFilterContext);
}
