/*
 * Converts a hospitality listing into the event shape of the discovery feed. The city passed in
 * supplies the key and country, while the listing supplies the text, times and links. Coordinates
 * are used only after they pass the pin check.
 */
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { getSupportedDiscoveryCity } from '@/domain/geography/discoveryCities';
import { validateMapPinCoordinate } from '@/domain/map/pins/pinValidation';

import {
  formatListingCity,
  type HospitalityEvent,
  resolveHospitalityEventCategory,
  resolveListingImageUrl,
} from './hospitalityEvent';
import { toHospitalityEventRouteId } from './listingRoutes';

/**
 * Goes into both the source and the tags of the event.
 */
const SOURCE = 'hospitality_listing';

export function mapHospitalityEventToDiscoveryEvent(
  listing: HospitalityEvent,
  { cityKey }: { cityKey?: string | null } = {},
): DiscoveryEvent {
  const category = resolveHospitalityEventCategory(listing);
  const city = getSupportedDiscoveryCity(cityKey);
  // City centroids are rejected because they would put a venue's pin at a place where it isn't.
  const pin = validateMapPinCoordinate(listing.lat, listing.lng, {
    source: 'event_venue',
    cityKey: city?.backendCityKey,
    rejectCityCentroidForVenuePins: true,
  });

  // Without a valid pin the coordinates are 0, 0, so check locationSource before using them. The
  // id is the route id, and the row's own id stays in backendEventId. The venue id comes from the
  // source group, so listings of one group share it, and recurringTimeslotKey uses it as their
  // place.
  return {
    id: toHospitalityEventRouteId(listing.id),
    backendEventId: listing.id,
    title: listing.title,
    description: listing.summary,
    cityKey: city?.cityKey,
    countryCode: city?.countryCode,
    locationSource: pin ? 'hospitality_public_venue_coordinates' : 'hospitality_ungeocoded',
    venue: {
      id: `hospitality-venue:${listing.sourceGroupId}`,
      name: listing.venueName ?? listing.groupName,
      location: {
        coordinates: pin ? [pin.latitude, pin.longitude] : [0, 0],
        address: listing.address ?? '',
        city: formatListingCity(listing) || (city?.displayName ?? ''),
        state: listing.state ?? undefined,
        country: city?.countryCode ?? '—',
      },
      verified: false,
      type: category === 'food' ? 'restaurant' : 'club',
    },
    category,
    startTime: listing.startsAt,
    endTime: listing.endsAt ?? undefined,
    image: resolveListingImageUrl(listing) ?? '',
    goingCount: 0,
    tags: [...listing.categories, SOURCE],
    priceText: listing.priceText ?? undefined,
    sourceUrl: listing.ticketUrl ?? listing.officialSourceUrl,
    sourceName: listing.groupName,
    source: SOURCE,
  };
}
