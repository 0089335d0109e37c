import type { LatLng } from '@/core/geo/distance';
import { readNumber } from '@/core/values/read';
import { getSupportedCity } from '@/domain/geography/supportedCities';
import { resolvePlaceDisplayImageUrl } from '@/domain/imagery/placePhotos';
import { toVenuePresentationType } from '@/domain/places/venueTypes';

import type { DiscoveryEvent, EventVenue } from '../discoveryEvent';
import { normalizeWhitespace } from '../labels/displayText';
import { formatVenueDisplayName } from '../labels/venueNames';
import { parseOptionalString, pickString } from '../rowValues';
import { firstWatchPlace, resolveWatchEventCityKey, type WatchEventRow } from '../watchEventRow';
import { hasKnownPosition } from './eventCoordinates';

export function mapEventVenue(
  row: WatchEventRow,
  known: { eventId: string; position: LatLng; verified: boolean },
): EventVenue {
  const place = firstWatchPlace(row);
  const city = getSupportedCity(resolveWatchEventCityKey(row));
  // The type of many rooftop bars is "bar", and only their category says "rooftop". So check both.
  const [type, category] = [place?.venue_type, place?.place_category].map((kind) =>
    toVenuePresentationType(parseOptionalString(kind)),
  );
  const name = pickString(row.display_venue_name, row.venue_name, place?.name, row.source_venue_name);
  return {
    id: pickString(row.watch_place_id, place?.id) ?? `venue_${known.eventId}`,
    name: formatVenueDisplayName(name),
    location: {
      coordinates: [known.position.lat, known.position.lng],
      address: pickString(place?.address_display, row.venue_address, row.neighborhood) ?? '',
      city: normalizeWhitespace(pickString(row.city_name, place?.city_name, city?.city)),
      state: pickString(row.admin1_key, city?.region),
      country: pickString(row.country_code, city?.country) ?? '',
    },
    verified: known.verified,
    type: category === 'rooftop' ? category : (type ?? 'other'),
    image: resolvePlaceDisplayImageUrl(place) ?? '',
    ...(place?.is_listed === false && { isUnlisted: true }),
    ...(!hasKnownPosition(row, place) && { isApproximate: true }),
  };
}

export function mapAreaFields(row: WatchEventRow) {
  const cityKey = resolveWatchEventCityKey(row);
  const city = getSupportedCity(cityKey);
  return {
    watchPlaceId: parseOptionalString(row.watch_place_id),
    cityKey,
    countryCode: pickString(row.country_code, city?.country),
    metroKey: pickString(row.metro_key, city?.parentCityKey, city?.cityKey),
    admin1Key: parseOptionalString(row.admin1_key),
    boroughKey: parseOptionalString(row.borough_key),
    neighborhoodKey: parseOptionalString(row.neighborhood_key),
    microAreaKey: parseOptionalString(row.micro_area_key),
    districtKey: parseOptionalString(row.district_key),
    locationSource: parseOptionalString(row.location_source),
    locationConfidence: readNumber(row.location_confidence) ?? undefined,
  } satisfies Partial<DiscoveryEvent>;
}
