import { useEffect, useEffectEvent, useRef, useState } from 'react';

import { type DiscoveryPreferences, resolveOpeningSelection } from '@/domain/home/filters/discoveryPresets';
import { normalizeEligibleDefaultHomeView } from '@/domain/home/homeViews';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useMatchday } from '@/hooks/sports/useMatchday';
import { readDiscoveryPreferences } from '@/services/home/discoveryPreferences';
import { useHomeNavigationStore } from '@/stores/shell/useHomeNavigationStore';

import { useHomeFilter } from '../homeFilterContext';

export function useOpeningPreferences(): void {
  const ownerId = useSessionOwnerId();
  const { activeFilters, showSearch, setSelection } = useHomeFilter();
  const { matchdayOffered } = useMatchday();
  const isSearchWaiting = useHomeNavigationStore((state) => state.pendingEventSearch !== null);
  const [wasViewRequested] = useState(() => useHomeNavigationStore.getState().pendingView !== null);
  const isApplied = useRef(false);

  const apply = useEffectEvent((preferences: DiscoveryPreferences) => {
    isApplied.current = true;
    setSelection(resolveOpeningSelection(preferences, activeFilters));
    const { defaultHomeView: view } = preferences;
    // A request for a view closes the search, which a notification may have opened in the meantime.
    if (wasViewRequested || showSearch) return;
    if (view && view === normalizeEligibleDefaultHomeView(view, matchdayOffered)) {
      useHomeNavigationStore.getState().requestHomeView(view);
    }
  });

  useEffect(() => {
    if (isApplied.current || isSearchWaiting) return undefined;
    let isWanted = true;
    void readDiscoveryPreferences(ownerId).then((preferences) => isWanted && apply(preferences));
    return () => {
      isWanted = false;
    };
  }, [isSearchWaiting, ownerId]);
}
