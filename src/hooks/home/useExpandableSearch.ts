import { useEffect, useRef, useState } from 'react';

import {
  defaultSearchCategoryForSurface,
  type SearchCategory,
  searchCategoryResetsOnClose,
} from '@/domain/search/searchCategories';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

import { useHomeFilter } from './homeFilterContext';

export type ExpandableSearch = ReturnType<typeof useExpandableSearch>;

/** `viewRequests` counts the requests of other screens for one of home's views. */
export function useExpandableSearch(surface: string, viewRequests: number) {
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
  // the view. "View on map" closes the search before this render, so it keeps the text.
  const [seenRequests, setSeenRequests] = useState(viewRequests);
  const [closedSearches, setClosedSearches] = useState(0);
  if (seenRequests !== viewRequests) {
    setSeenRequests(viewRequests);
    if (overlayVisible) {
      setOverlayVisible(false);
      setClosedSearches(closedSearches + 1);
    }
  }
  useEffect(() => {
    if (closedSearches === 0) return;
    clearSearch();
    setShowSearch(false);
  }, [clearSearch, closedSearches, setShowSearch]);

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
