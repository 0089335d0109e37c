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
  /** How the query was read, and where it looks. Without both, the views match its plain text. */
  sceneSearchParsed: SceneSearchParsedQuery | null;
  sceneSearchLocation: SceneSearchLocation | null;
  /** How the views read a search. It comes with the search itself, and none narrows them before. */
  applyTextFilter: typeof applyHomeTextFilter | null;
  /** A link to a day's events: whoever misses one may announce it. */
  searchOffersCreate: boolean;
  showSearch: boolean;
  filterDrawerOpen: boolean;
  mapSearchFlyTarget: MapSearchFlyTarget | null;
  mapSearchEventSnapshot: MapSearchResult | null;
  globeCityFocusTarget: GlobeCityFocusTarget | null;
  /** The traveller asked for the whole city, and not only the days of the trip. */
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
    /** Another text is another request, which has not been read yet. */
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

/** One filter state for the header, the search, the filter sheet and every view of the home tab. */
export function HomeFilterProvider({ children }: { children: ReactNode }) {
  const [state, setState] = useState(INITIAL_STATE);
  const [setters] = useState(() => createSetters(setState));
  // Few events state their language. Where none does, a preset's choice of one would only hide them all.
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

/** What `isCovered` by the search rests: it keeps the filters that it showed, and takes the new ones once it is seen. */
export function CoveredHomeFilter({ isCovered, children }: { isCovered: boolean; children: ReactNode }) {
  const current = useHomeFilter();
  const [shown, setShown] = useState(current);
  if (!isCovered && shown !== current) setShown(current);
  return <HomeFilterContext value={isCovered ? shown : current}>{children}</HomeFilterContext>;
}

export function useHomeFilter() {
  return useContext(HomeFilterContext);
}
