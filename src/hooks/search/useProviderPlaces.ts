import { useAppTranslation } from '@i18n/useAppTranslation';

import type { GeocodedPlace } from '@/domain/geography/geocoding/geocodedPlace';
import { resolveSceneSearchOrigin } from '@/domain/search/scene/sceneLocation';
import type { SceneSearchLocation } from '@/domain/search/scene/sceneScopeMatching';
import { useScopedValue } from '@/hooks/reads/useScopedValue';
import { forwardGeocodeAddress, forwardGeocodePlaces } from '@/services/geography/geocoding';

const MIN_LENGTH = 2;
const MAX_PLACES = 4;
const STREET_ADDRESS = /^\d{1,6}\S*\s+\S/;
const NO_PLACES: readonly GeocodedPlace[] = [];

export function useProviderPlaces(query: string, location: SceneSearchLocation) {
  const { language } = useAppTranslation();
  const origin = resolveSceneSearchOrigin(location);
  const near = { proximityLat: origin?.latitude, proximityLng: origin?.longitude };
  const lookup = { ...near, limit: MAX_PLACES, language };
  const { value: places = NO_PLACES, ...read } = useScopedValue(
    query.length >= MIN_LENGTH ? JSON.stringify([query, lookup]) : null,
    () =>
      STREET_ADDRESS.test(query)
        ? forwardGeocodeAddress({ ...lookup, address: query })
        : forwardGeocodePlaces({ ...lookup, query, includeNeighborhoods: true }),
    { isPublic: true },
  );
  return { places, ...read };
}
