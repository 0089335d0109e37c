import { useMemo } from 'react';

import { useAppTranslation } from '@i18n/useAppTranslation';

import {
  buildTravelDestinationOptions,
  isExactKnownTravelDestination,
  searchRegistryTravelDestinations,
} from '@/domain/travel/destinationSearch';
import type { TravelDestinationOption } from '@/domain/travel/travelDestinations';
import type { RecentTravelDestination } from '@/domain/travel/travelModeState';
import { useDebouncedGeocodePlaces } from '@/hooks/geography/useDebouncedGeocodePlaces';

const NO_RECENTS: readonly RecentTravelDestination[] = [];

type DestinationQuery = {
  cityQuery: string;
  stateQuery?: string;
  recentDestinations?: readonly RecentTravelDestination[];
};

export function useTravelDestinationSearch({
  cityQuery,
  stateQuery = '',
  recentDestinations = NO_RECENTS,
}: DestinationQuery): { options: TravelDestinationOption[]; isGeocoding: boolean; hasFailed: boolean } {
  const { language } = useAppTranslation();
  const registryOptions = useMemo(
    () => searchRegistryTravelDestinations(cityQuery, stateQuery),
    [cityQuery, stateQuery],
  );

  const needsGeocoder =
    cityQuery.trim() !== '' && !isExactKnownTravelDestination(registryOptions, cityQuery, stateQuery);
  const geocodeQuery = needsGeocoder ? [cityQuery.trim(), stateQuery.trim()].filter(Boolean).join(', ') : '';
  const {
    results: places,
    isGeocoding,
    hasFailed,
  } = useDebouncedGeocodePlaces(geocodeQuery, {
    language,
    includeNeighborhoods: true,
  });

  const options = useMemo(
    () =>
      buildTravelDestinationOptions({ cityQuery, stateQuery, recentDestinations, registryOptions, places }),
    [cityQuery, stateQuery, recentDestinations, registryOptions, places],
  );
  return { options, isGeocoding, hasFailed };
}
