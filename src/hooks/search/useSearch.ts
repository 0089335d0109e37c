import { useCallback, useState } from 'react';

export interface RecentSearch {
  id: string;
  /** An emoji for the type of result. */
  icon: string;
  label: string;
}

const MAX_RECENT = 10;

/** Home is remounted for each member, which clears the recent searches. */
export function useSearch() {
  const [recentSearches, setRecentSearches] = useState<readonly RecentSearch[]>([]);

  const addRecentSearch = useCallback((text: string, icon = '🔍') => {
    const label = text.trim();
    if (!label) return;
    setRecentSearches((searches) =>
      [
        { id: `recent_${Date.now()}`, icon, label },
        ...searches.filter((search) => search.label.toLowerCase() !== label.toLowerCase()),
      ].slice(0, MAX_RECENT),
    );
  }, []);
  const clearRecentSearches = useCallback(() => setRecentSearches([]), []);

  return { recentSearches, addRecentSearch, clearRecentSearches };
}
