import { useIsFocused, useRouter } from 'expo-router';
import { useEffect } from 'react';

import { applyHomeTextFilter } from '@/domain/discovery/filters/homeSearch';
import type { HomeView } from '@/domain/home/homeViews';
import { matchesSceneSearchInventoryCity } from '@/domain/search/scene/sceneScopeMatching';
import { resolveActiveTravelInventoryDateWindow } from '@/domain/travel/travelDiscovery';
import { useSessionOwnerId } from '@/hooks/auth/useSessionOwnerId';
import { useDiscoveryCityAnchor } from '@/hooks/discovery/useDiscoveryCityAnchor';
import { useHomeFilter } from '@/hooks/home/homeFilterContext';
import type { ExpandableSearch } from '@/hooks/home/useExpandableSearch';
import { useGlobalSearch } from '@/hooks/search/useGlobalSearch';
import { useSceneSearchSuggestions } from '@/hooks/search/useSceneSearchSuggestions';
import { useSearch } from '@/hooks/search/useSearch';
import { useSearchResultOpening } from '@/hooks/search/useSearchResultOpening';

import { SearchOverlay } from './overlay/SearchOverlay';

interface HomeSearchProps {
  search: ExpandableSearch;
  onViewChange: (view: HomeView) => void;
}

export function HomeSearch({ search, onViewChange }: HomeSearchProps) {
  const { overlayVisible, closeSearch, closeOverlay } = search;
  const router = useRouter();
  // Hide the search while a page that was opened from it is on top.
  const isFocused = useIsFocused();
  const anchor = useDiscoveryCityAnchor();
  const viewerId = useSessionOwnerId();
  const filter = useHomeFilter();
  const { searchQuery: query, searchCategory: category, setApplyTextFilter } = filter;
  const found = useGlobalSearch({ query, category, enabled: overlayVisible, anchor });
  const { run, location, mapEvents } = found;
  const recent = useSearch();
  const suggestions = useSceneSearchSuggestions(anchor);
  const opening = useSearchResultOpening({
    anchor,
    isOpen: overlayVisible,
    addRecentSearch: recent.addRecentSearch,
    closeOverlay,
    closeSearch: close,
    onViewChange,
  });

  useEffect(() => setApplyTextFilter(applyHomeTextFilter), [setApplyTextFilter]);

  // A search in a part of the current city, such as a district, doesn't count as a search elsewhere.
  const isElsewhere =
    Boolean(location.backendCityKey && location.backendCityKey !== anchor.backendCityKey) &&
    !matchesSceneSearchInventoryCity(location.backendCityKey, location.cityName, {
      locationMode: 'active_city',
      backendCityKey: anchor.backendCityKey,
    });

  function shareReading() {
    filter.setSceneSearchParsed(run.active ? run.parsed : null);
    filter.setSceneSearchLocation(run.active ? location : null);
  }

  function close() {
    // The home screen has no events from other cities, so the search can't filter them there.
    if (isElsewhere || run.parsed.policyBlocked) filter.clearSearch();
    else shareReading();
    closeSearch();
  }

  function viewOnMap() {
    const { travelModeDiscoveryActive: discoveryActive, dateWindow } = anchor;
    const trip = isElsewhere ? null : resolveActiveTravelInventoryDateWindow({ discoveryActive, dateWindow });
    shareReading();
    filter.setMapSearchEventSnapshot({
      query,
      intentQuery: filter.searchIntentQuery,
      category,
      backendCityKey: isElsewhere ? location.backendCityKey : anchor.backendCityKey,
      viewerId,
      travelStartDate: trip?.startDate,
      travelEndDate: trip?.endDate,
      events: mapEvents,
    });
    if (isElsewhere && location.backendCityKey) {
      const city = { cityKey: location.backendCityKey, name: location.cityName ?? '' };
      filter.setGlobeCityFocusTarget({ ...city, openLocalMap: true });
    }
    onViewChange('map');
    closeOverlay();
  }

  function openFilters() {
    close();
    filter.setFilterDrawerOpen(true);
  }

  return (
    <SearchOverlay
      visible={overlayVisible && isFocused}
      search={found}
      cityKey={anchor.backendCityKey ?? null}
      cityLabel={anchor.cityLabel}
      typed={query}
      recentSearches={recent.recentSearches}
      suggestions={suggestions}
      offersCreate={filter.searchOffersCreate}
      isRequestingPlace={opening.isRequestingPlace}
      onChangeQuery={filter.setSearchQuery}
      onSubmitQuery={recent.addRecentSearch}
      onSelectCategory={filter.setSearchCategory}
      onClearRecent={recent.clearRecentSearches}
      onOpenFilters={openFilters}
      onOpenResult={opening.openResult}
      onShowOnMap={opening.showOnMap}
      onViewOnMap={mapEvents.length > 0 ? viewOnMap : undefined}
      onCreateScene={() => router.push('/(tabs)/create')}
      onClose={close}
    />
  );
}
