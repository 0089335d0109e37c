import { useEffect, useRef, useState } from 'react';

import {
  defaultSearchCategoryForSurface,
  type SearchCategory,
  searchCategoryResetsOnClose,
} from '@/domain/search/searchCategories';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

import { useHomeFilter } from './homeFilterContext';

export type ExpandableSearch = ReturnType<typeof useExpandableSearch>;

/** The home tab's search, which other screens can also ask to open. `surface` is the view under it. */
export function useExpandableSearch(surface: string) {
  const { searchQuery, searchCategory, showSearch, applyTextFilter, ...filter } = useHomeFilter();
  const { setSearchQuery, setSearchCategory, setSearchOffersCreate, setShowSearch, clearSearch } = filter;
  const presetBy = useRef<{ surface: string; category: SearchCategory | null } | null>(null);
  const [overlayVisible, setOverlayVisible] = useState(showSearch);
  const [wasShown, setWasShown] = useState(showSearch);
  if (wasShown !== showSearch) {
    setWasShown(showSearch);
    if (showSearch) setOverlayVisible(true);
  }

  const isRequested = useHomeNavigationStore((state) => state.pendingSearchOpen);
  const isLeaving = useHomeNavigationStore((state) => state.pendingView !== null && !state.pendingSearchOpen);

  function openOverlay() {
    setOverlayVisible(true);
  }

  function openSearch() {
    const preset = defaultSearchCategoryForSurface(surface);
    // What another view chose for itself says nothing of this one.
    const isLeftOver = surface !== presetBy.current?.surface && searchCategory === presetBy.current?.category;
    if (searchQuery.trim()) {
      if (isLeftOver) setSearchCategory(null);
    } else {
      setSearchCategory(preset);
      presetBy.current = { surface, category: preset };
    }
    setShowSearch(true);
    openOverlay();
  }

  function closeOverlay() {
    setOverlayVisible(false);
    setShowSearch(false);
  }

  /** What is left of the search narrows the views, where it can. */
  function closeSearch() {
    closeOverlay();
    // On a slow line it may not have appeared yet, and cannot narrow them either.
    const canNarrow = applyTextFilter && !searchCategoryResetsOnClose(searchCategory, searchQuery);
    if (!searchQuery.trim() || !canNarrow) clearSearch();
  }

  useEffect(() => {
    const requests = useHomeNavigationStore.getState();
    if (!isRequested || !requests.consumePendingSearchOpen()) return;
    const search = requests.consumePendingEventSearch();
    clearSearch();
    if (search) setSearchQuery(search.query);
    setSearchOffersCreate(search?.offerCreate === true);
    setShowSearch(true);
  }, [clearSearch, isRequested, setSearchOffersCreate, setSearchQuery, setShowSearch]);

  // Whoever asks for a view wants to see it.
  if (isLeaving && overlayVisible) setOverlayVisible(false);
  useEffect(() => {
    if (isLeaving) setShowSearch(false);
  }, [isLeaving, setShowSearch]);

  const toggleSearch = showSearch ? closeSearch : openSearch;
  return {
    showSearch,
    overlayVisible,
    /** On a slow line the search is asked for before it is there. */
    coversHome: overlayVisible && applyTextFilter !== null,
    openSearch,
    closeSearch,
    toggleSearch,
    openOverlay,
    closeOverlay,
  };
}
