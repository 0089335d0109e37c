import type { CreateWhereValue } from '@/domain/create/location/eventWhere';
import { deriveCityFromVenueResult } from '@/domain/create/location/venueCity';
import { findBestWatchPlaceForEvent } from '@/domain/places/eventPlaceMatch';

import { fetchWatchPlaceOptions } from './pickerOptions';
import type { VenueSearchResult } from './venueSearch';

export function whereFromVenue(venue: VenueSearchResult): CreateWhereValue {
  const { name, fullAddress, lat, lng, mapboxId } = venue;
  return {
    ...deriveCityFromVenueResult(venue),
    venueName: name,
    venueAddress: fullAddress,
    venueLat: lat,
    venueLng: lng,
    venueProviderId: mapboxId,
    watchPlaceId: undefined,
  };
}

export async function findWatchPlaceOfVenue(
  { mapboxId, name, fullAddress, lat, lng }: VenueSearchResult,
  { cityKey, city: cityName }: CreateWhereValue,
): Promise<string | undefined> {
  const places = await fetchWatchPlaceOptions({ cityKey, cityName, searchTerm: name });
  if (!places.ok) return undefined;
  const venue = { id: mapboxId, venueName: name, cityKey, cityName, address: fullAddress, lat, lng };
  return findBestWatchPlaceForEvent(venue, places.data)?.place.id;
}
