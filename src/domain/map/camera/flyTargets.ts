/*
 * Turns a search result into a target that the map can fly to. A result qualifies if it has a
 * usable position, one of three known types and the id that goes with that type. Otherwise the
 * answer is null, so callers must handle results that cannot be flown to.
 */
import { isMappablePosition } from '@/domain/geography/mappablePosition';

export interface MapSearchFlyTarget {
  /**
   * Prefixed with the kind of result, such as "venue:" or "mapbox:", so equal raw ids from
   * different sources do not collide.
   */
  id: string;
  lat: number;
  lng: number;
  name: string;
  address: string | null;
  cityName?: string | null;
  source: 'watch_place' | 'candidate_place' | 'mapbox';
  /** The id of a watch place or a candidate. */
  placeId?: string;
  mapboxId?: string;
}

/** Only places have a position and one of the ids. */
export interface FlyableSearchResult {
  type: string;
  name?: string;
  address?: string | null;
  city?: string | null;
  lat?: number | null;
  lng?: number | null;
  venueId?: string;
  candidateId?: string;
  mapboxId?: string;
}

export function buildMapSearchFlyTarget(result: FlyableSearchResult): MapSearchFlyTarget | null {
  // Must come first, because it also narrows lat and lng to numbers for the target.
  if (!isMappablePosition(result)) return null;
  const {
    type,
    lat,
    lng,
    name = '',
    address = null,
    city: cityName,
    venueId,
    candidateId,
    mapboxId,
  } = result;
  const place = { lat, lng, name, address };

  if (type === 'venue' && venueId) {
    return { ...place, id: `venue:${venueId}`, cityName, source: 'watch_place', placeId: venueId };
  }
  if (type === 'candidate_place' && candidateId) {
    return {
      ...place,
      id: `candidate:${candidateId}`,
      cityName,
      source: 'candidate_place',
      placeId: candidateId,
    };
  }
  return type === 'mapbox_place' && mapboxId
    ? { ...place, id: `mapbox:${mapboxId}`, cityName, source: 'mapbox', mapboxId }
    : null;
}
