import { create } from 'zustand';

import type { UnknownRecord } from '@/core/values/read';
import type { SharedGlobeCity, SharedGlobeCollection } from '@/domain/globe/sharedGlobeLinks';
import type { HomeMapScope, HomeView } from '@/domain/home/homeViews';

type HomeEventSearch = { query: string; offerCreate: boolean };

type PendingRequests = {
  pendingView: HomeView | null;
  pendingMapScope: HomeMapScope | null;
  pendingSharedCity: SharedGlobeCity | null;
  pendingSharedCollection: SharedGlobeCollection | null;
  pendingSearchOpen: boolean;
  pendingEventSearch: HomeEventSearch | null;
  pendingSearchContext: UnknownRecord | null;
};

type HomeNavigationActions = {
  requestHomeView: (view: HomeView) => void;
  requestHomeMapScope: (
    scope: HomeMapScope,
    sharedCity?: SharedGlobeCity | null,
    sharedCollection?: SharedGlobeCollection | null,
  ) => void;
  requestHomeSearch: () => void;
  requestHomeEventSearch: (query: string, options?: { offerCreate?: boolean }) => void;
  requestUniversalSearch: (context: UnknownRecord) => void;
  clearPendingSharedNavigation: () => void;
  consumePendingView: () => HomeView | null;
  consumePendingMapScope: () => HomeMapScope | null;
  consumePendingSharedCity: () => SharedGlobeCity | null;
  consumePendingSharedCollection: () => SharedGlobeCollection | null;
  consumePendingSearchOpen: () => boolean;
  consumePendingEventSearch: () => HomeEventSearch | null;
  consumePendingSearchContext: () => UnknownRecord | null;
};

const NO_MAP_REQUEST = { pendingMapScope: null, pendingSharedCity: null, pendingSharedCollection: null };
const NO_SEARCH_REQUEST = { pendingSearchOpen: false, pendingEventSearch: null };
const NOTHING_PENDING: PendingRequests = {
  pendingView: null,
  ...NO_MAP_REQUEST,
  ...NO_SEARCH_REQUEST,
  pendingSearchContext: null,
};

/** Requests for the home tab. Home removes a request when applying it, so that it is applied only once. */
export const useHomeNavigationStore = create<PendingRequests & HomeNavigationActions>((set, get) => {
  function consume<Field extends keyof PendingRequests>(field: Field): PendingRequests[Field] {
    const request = get()[field];
    if (request) set({ [field]: NOTHING_PENDING[field] });
    return request;
  }

  return {
    ...NOTHING_PENDING,

    requestHomeView: (view) => set({ pendingView: view, ...NO_MAP_REQUEST }),

    requestHomeMapScope(scope, sharedCity = null, sharedCollection = null) {
      const isShared = Boolean(sharedCity || sharedCollection);
      set({
        pendingView: 'map',
        pendingMapScope: isShared ? null : scope,
        pendingSharedCity: sharedCity,
        pendingSharedCollection: sharedCollection,
        ...(isShared && NO_SEARCH_REQUEST),
      });
    },

    requestHomeSearch: () =>
      set({ pendingView: 'map', ...NO_MAP_REQUEST, pendingSearchOpen: true, pendingEventSearch: null }),

    requestHomeEventSearch(text, options) {
      const query = text.trim();
      set({
        pendingView: 'events',
        ...NO_MAP_REQUEST,
        pendingSearchOpen: true,
        pendingEventSearch: query ? { query, offerCreate: options?.offerCreate === true } : null,
      });
    },

    requestUniversalSearch: (context) =>
      set({ pendingSearchOpen: true, pendingEventSearch: null, pendingSearchContext: context }),

    clearPendingSharedNavigation() {
      const { pendingSharedCity, pendingSharedCollection } = get();
      if (pendingSharedCity || pendingSharedCollection) set({ pendingView: null, ...NO_MAP_REQUEST });
    },

    consumePendingView: () => consume('pendingView'),
    consumePendingMapScope: () => consume('pendingMapScope'),
    consumePendingSharedCity: () => consume('pendingSharedCity'),
    consumePendingSharedCollection: () => consume('pendingSharedCollection'),
    consumePendingSearchOpen: () => consume('pendingSearchOpen'),
    consumePendingEventSearch: () => consume('pendingEventSearch'),
    consumePendingSearchContext: () => consume('pendingSearchContext'),
  };
});
