import { createContext, type ReactNode, useContext, useMemo, useState } from 'react';

export interface HomeFilterState {
  searchQuery: string;
  showSearch: boolean;
  filterDrawerOpen: boolean;
}

const INITIAL_STATE: HomeFilterState = {
  searchQuery: '',
  showSearch: false,
  filterDrawerOpen: false,
};

type SetterOf = <Field extends keyof HomeFilterState>(
  field: Field,
) => (value: HomeFilterState[Field]) => void;

function createSetters(setterOf: SetterOf) {
  return {
    setSearchQuery: setterOf('searchQuery'),
    setShowSearch: setterOf('showSearch'),
    setFilterDrawerOpen: setterOf('filterDrawerOpen'),
  };
}

const HomeFilterContext = createContext({ ...INITIAL_STATE, ...createSetters(() => () => undefined) });

/** One filter state for the header, the search, the filter sheet and every view of the home tab. */
export function HomeFilterProvider({ children }: { children: ReactNode }) {
  const [state, setState] = useState(INITIAL_STATE);
  const [setters] = useState(() =>
    createSetters(
      (field) => (value) =>
        setState((current) => (current[field] === value ? current : { ...current, [field]: value })),
    ),
  );
  const value = useMemo(() => ({ ...state, ...setters }), [state, setters]);

  return <HomeFilterContext value={value}>{children}</HomeFilterContext>;
}

export function useHomeFilter() {
  return useContext(HomeFilterContext);
}
