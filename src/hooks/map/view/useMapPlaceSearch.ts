import { useAppTranslation } from '@i18n/useAppTranslation';

import { foldText } from '@/core/text/fold';
import { isPresent } from '@/core/values/lists';
import { buildMapSearchFlyTarget } from '@/domain/map/camera/flyTargets';
import type { MapPin } from '@/domain/map/pins/mapPin';
import { useDebouncedGeocodePlaces } from '@/hooks/geography/useDebouncedGeocodePlaces';

const MAX_PIN_RESULTS = 4;

/** Venues at one address share a pin, and are searched by their own names. */
function listVenues(pin: MapPin): MapPin[] {
  const members = pin.isSameAddressGroupPin ? pin.sameAddressMembers : null;
  return members?.map(({ placeId, venueName }) => ({ ...pin, placeId, venueName })) ?? [pin];
}

/** Places that match the search text: the map's own, then the provider's. */
export function useMapPlaceSearch(query: string, pins: readonly MapPin[]) {
  const { language } = useAppTranslation();
  const { results, isGeocoding } = useDebouncedGeocodePlaces(query, {
    language,
    limit: 3,
    includeNeighborhoods: true,
  });
  const wanted = foldText(query);

  const onMap = pins
    .flatMap(listVenues)
    .filter(({ venueName }) => foldText(venueName).includes(wanted))
    .slice(0, MAX_PIN_RESULTS)
    .map(({ placeId, venueName, addressDisplay, cityName, lat, lng }) =>
      buildMapSearchFlyTarget({
        type: 'venue',
        venueId: placeId,
        name: venueName,
        address: addressDisplay,
        city: cityName,
        lat,
        lng,
      }),
    );
  const elsewhere = results.map(({ mapboxId, placeName, fullAddress, lat, lng }) =>
    buildMapSearchFlyTarget({
      type: 'mapbox_place',
      mapboxId,
      name: placeName,
      address: fullAddress,
      lat,
      lng,
    }),
  );
  return { onMap: onMap.filter(isPresent), elsewhere: elsewhere.filter(isPresent), isSearching: isGeocoding };
}
