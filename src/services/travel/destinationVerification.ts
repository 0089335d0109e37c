import type { GeocodedPlace } from '@/domain/geography/geocoding/geocodedPlace';
import type { TravelDestinationOption } from '@/domain/travel/travelDestinations';
import { forwardGeocodePlaces } from '@/services/geography/geocoding';

export const DESTINATION_LOOKUP_FAILED = 'travel_destination_permanent_lookup_failed';

const VERIFICATION_TIMEOUT_MS = 10_000;
const VERIFICATION_RESULT_LIMIT = 10;

function isSamePlace(place: GeocodedPlace, option: TravelDestinationOption): boolean {
  return (
    place.mapboxId === option.mapboxId &&
    (!option.country || place.countryCode === option.country) &&
    (!option.state || !place.regionCode || place.regionCode === option.state)
  );
}

/**
 * The provider forbids storing coordinates from a search. So a geocoded choice is looked up again as a permanent
 * result.
 */
export async function resolvePersistableTravelDestination(
  option: TravelDestinationOption,
): Promise<TravelDestinationOption> {
  if (option.source !== 'geocoded' || !option.mapboxId) return option;

  const request = new AbortController();
  const deadline = setTimeout(() => request.abort(), VERIFICATION_TIMEOUT_MS);
  const places = await forwardGeocodePlaces({
    query: option.label,
    includeNeighborhoods: true,
    permanent: true,
    limit: VERIFICATION_RESULT_LIMIT,
    signal: request.signal,
  }).finally(() => clearTimeout(deadline));

  const verified = places.find((place) => isSamePlace(place, option));
  if (!verified) throw new Error(DESTINATION_LOOKUP_FAILED);
  return { ...option, lat: verified.lat, lng: verified.lng };
}
