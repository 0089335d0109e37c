import { useEffect } from 'react';

import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

import { useHomeFilter } from './homeFilterContext';

/** The home tab's search field, which other screens can also ask to open. */
export function useExpandableSearch() {
  const { searchQuery, setSearchQuery, showSearch, setShowSearch } = useHomeFilter();
  const isRequested = useHomeNavigationStore((state) => state.pendingSearchOpen);

  useEffect(() => {
    const requests = useHomeNavigationStore.getState();
    if (!isRequested || !requests.consumePendingSearchOpen()) return;
    const search = requests.consumePendingEventSearch();
    if (search) setSearchQuery(search.query);
    setShowSearch(true);
  }, [isRequested, setSearchQuery, setShowSearch]);

  function openSearch() {
    setShowSearch(true);
  }

  // A query that is out of sight must not go on narrowing the feed.
  function closeSearch() {
    setShowSearch(false);
    setSearchQuery('');
  }

  const toggleSearch = showSearch ? closeSearch : openSearch;
  return { searchQuery, setSearchQuery, showSearch, openSearch, closeSearch, toggleSearch };
}
