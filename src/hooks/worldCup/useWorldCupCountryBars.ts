import { useMemo, useState } from 'react';

import {
  type CountryBarFilterId,
  DEFAULT_WATCH_PLACE_BAR_CITY_KEY,
  matchesCountryBarSearch,
} from '@/domain/places/countryBars';
import { buildWatchPlaceLabelChips } from '@/domain/places/text/placeLabels';
import type { WatchPlace } from '@/domain/places/watchPlace';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { fetchCountryBars } from '@/services/worldCup/countryBars';

const NO_BARS: WatchPlace[] = [];

export function useWorldCupCountryBars() {
  const [selectedFilter, setSelectedFilter] = useState<CountryBarFilterId>('general_soccer');
  const [searchQuery, setSearchQuery] = useState('');
  const { value, isLoading, hasFailed, reload } = useScopedValue(
    `country-bars:${DEFAULT_WATCH_PLACE_BAR_CITY_KEY}:${selectedFilter}`,
    () => fetchCountryBars(DEFAULT_WATCH_PLACE_BAR_CITY_KEY, selectedFilter),
    { isPublic: true },
  );
  const bars = value ?? NO_BARS;
  const places = useMemo(
    () =>
      bars.filter((bar) =>
        matchesCountryBarSearch(
          { ...bar, labelChips: buildWatchPlaceLabelChips(bar.placeLabels) },
          searchQuery,
        ),
      ),
    [bars, searchQuery],
  );
  return {
    selectedFilter,
    setSelectedFilter,
    searchQuery,
    setSearchQuery,
    places,
    loadedCount: bars.length,
    isLoading: isLoading && value === undefined,
    isUnavailable: hasFailed && value === undefined,
    isOutdated: hasFailed && value !== undefined,
    refresh: reload,
  };
}
