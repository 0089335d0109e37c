import { haversineDistanceKm } from '@/core/geo/distance';
import { isFiniteNumber, readNumber, readString, readStringList } from '@/core/values/read';
import type { NamedPlaceRow } from '@/domain/places/watchPlace';

export type PlaceSearchHit = {
  id: string;
  name: string;
  cityName: string | null;
  cityKey?: string | null;
  address?: string | null;
  lat: number | null;
  lng: number | null;
  venueType?: string | null;
  placeCategory?: string | null;
  tags?: string[];
  /** Whether the place is an approved general venue. */
  verified?: boolean;
};

export type NamedEntitySearchHit = {
  id: string;
  name: string;
  cityName: string | null;
  avatarUrl: string | null;
};
export type ArtistSearchHit = NamedEntitySearchHit & { entityType: 'artist'; slug: string | null };

export type PlaceSearchQuery = {
  searchTerm: string;
  city?: string | null;
  cityKey?: string | null;
  lat?: number | null;
  lng?: number | null;
  limit?: number;
};

export function mapPlaceSearchHit(row: NamedPlaceRow, verified = false): PlaceSearchHit {
  return {
    id: row.id,
    name: row.name,
    cityName: readString(row.city_name),
    cityKey: readString(row.city_key),
    address: readString(row.address_display),
    lat: readNumber(row.lat),
    lng: readNumber(row.lng),
    venueType: readString(row.venue_type),
    placeCategory: readString(row.place_category),
    tags: readStringList(row.feature_tags),
    verified,
  };
}

export function sortPublishedPlacesByDiscoveryDistance<Place extends Pick<PlaceSearchHit, 'lat' | 'lng'>>(
  places: readonly Place[],
  lat: number | null | undefined,
  lng: number | null | undefined,
): Place[] {
  if (!isFiniteNumber(lat) || !isFiniteNumber(lng)) return [...places];
  const distanceOf = (place: Place) =>
    isFiniteNumber(place.lat) && isFiniteNumber(place.lng)
      ? haversineDistanceKm({ lat, lng }, { lat: place.lat, lng: place.lng })
      : Number.MAX_VALUE;
  return [...places].sort((a, b) => distanceOf(a) - distanceOf(b));
}
