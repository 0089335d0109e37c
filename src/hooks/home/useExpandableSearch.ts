import { useEffect, useRef, useState } from 'react';

import {
  defaultSearchCategoryForSurface,
  type SearchCategory,
  searchCategoryResetsOnClose,
} from '@/domain/search/searchCategories';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

import { useHomeFilter } from './homeFilterContext';

export type ExpandableSearch = ReturnType<typeof useExpandableSearch>;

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
    // Ignore a category that was preset by another view.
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

  function closeSearch() {
    closeOverlay();
    // `applyTextFilter` is null until the code of the search has loaded.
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

  // If another screen asked for a view, close the search that covers it. Clear it too, because its text would filter
  // the view.
  if (isLeaving && overlayVisible) setOverlayVisible(false);
  const wasOpen = useRef(showSearch);
  useEffect(() => {
    if (isLeaving && wasOpen.current) {
      clearSearch();
      setShowSearch(false);
    }
    wasOpen.current = overlayVisible;
  }, [clearSearch, isLeaving, overlayVisible, setShowSearch]);

  const toggleSearch = showSearch ? closeSearch : openSearch;
  return {
    showSearch,
    overlayVisible,
    /**
     * On a slow connection, the search can be opened before its code has loaded. Until then, it doesn't cover the
     * views.
     */
    coversHome: overlayVisible && applyTextFilter !== null,
    openSearch,
    closeSearch,
    toggleSearch,
    openOverlay,
    closeOverlay,
  };
}
