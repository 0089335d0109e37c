import { mapSettings } from '@config/map';

import type { LatLng } from '@/core/geo/distance';
import { trimToLowerCase, trimToUndefined } from '@/core/text/trim';
import { isPresent, uniqueBy } from '@/core/values/lists';
import { readArray, readNumber, readRecord } from '@/core/values/read';
import { normalizeWhitespace } from '@/domain/events/labels/displayText';
import { getSupportedCity } from '@/domain/geography/supportedCities';

export type VenueSearchResult = {
  mapboxId: string;
  name: string;
  address?: string;
  fullAddress?: string;
  lat: number;
  lng: number;
};

const DEFAULT_POINT = { lat: 40.7128, lng: -74.006 };
const MAX_RESULTS = 10;
const NAMELESS = ['unknown venue', 'unknown place'];

const text = (value: unknown) => trimToUndefined(typeof value === 'string' ? normalizeWhitespace(value) : '');

export function resolveMapSearchProximity(cityKey: string | null | undefined): LatLng {
  const { lat, lng } = getSupportedCity(cityKey) ?? DEFAULT_POINT;
  return { lat, lng };
}

function parseVenue(feature: unknown): VenueSearchResult | null {
  const { id, geometry, properties } = readRecord(feature);
  const { mapbox_id, name: givenName, place_formatted, full_address } = readRecord(properties);
  const [lng, lat] = readArray(readRecord(geometry).coordinates).map(readNumber);
  const mapboxId = text(typeof mapbox_id === 'string' ? mapbox_id : id);
  const name = text(givenName) ?? text(place_formatted);
  if (!mapboxId || !name || NAMELESS.includes(trimToLowerCase(name))) return null;
  if (!isPresent(lat) || !isPresent(lng) || Math.abs(lat) > 90 || Math.abs(lng) > 180) return null;
  const address = text(place_formatted) ?? text(full_address);
  return { mapboxId, name, address, fullAddress: text(full_address) ?? address, lat, lng };
}

export async function searchVenuesWithMapbox(typed: string, near: LatLng): Promise<VenueSearchResult[]> {
  const query = typed.trim();
  const { mapboxApiUrl, mapboxPublicToken } = mapSettings;
  if (!mapboxPublicToken) throw new Error('mapbox_venue_search_unavailable');
  if (!query) return [];

  const parameters = new URLSearchParams({
    q: query,
    proximity: `${near.lng},${near.lat}`,
    limit: String(MAX_RESULTS),
    language: 'en',
    types: 'poi,address',
    access_token: mapboxPublicToken,
  });
  const response = await fetch(`${mapboxApiUrl}/search/searchbox/v1/forward?${parameters.toString()}`);
  if (!response.ok) throw new Error('mapbox_venue_search_http_error');
  const venues = readArray(readRecord(await response.json()).features)
    .map(parseVenue)
    .filter(isPresent);
  return uniqueBy(venues, ({ mapboxId }) => mapboxId);
}
