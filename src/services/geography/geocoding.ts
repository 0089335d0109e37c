import { mapSettings } from '@config/map';
import { coerceAppLanguage } from '@i18n/languageTags';

import { isPresent } from '@/core/values/lists';
import { readArray, readRecord } from '@/core/values/read';
import { type GeocodedPlace, parseGeocodingFeature } from '@/domain/geography/geocoding/geocodedPlace';

export const GEOCODE_RESULT_LIMIT = 6;

const ADDRESS_RESULT_LIMIT = 5;
const ADDRESS_TYPES = 'address,street,place';

type LookupOptions = { limit?: number; language?: string | null };
type Proximity = { proximityLng?: number | null; proximityLat?: number | null };

type PlaceLookup = LookupOptions &
  Proximity & {
    query: string;
    includeNeighborhoods?: boolean;
    /** Set this if the result will be stored. The provider allows that only for permanent lookups. */
    permanent?: boolean;
    signal?: AbortSignal;
  };

function formatProximity({ proximityLng, proximityLat }: Proximity): string | undefined {
  return isPresent(proximityLng) && isPresent(proximityLat) ? `${proximityLng},${proximityLat}` : undefined;
}

async function requestPlaces(
  parameters: Record<string, string | number | undefined>,
  signal?: AbortSignal,
): Promise<GeocodedPlace[]> {
  const { mapboxApiUrl, mapboxPublicToken } = mapSettings;
  if (!mapboxPublicToken) return [];

  const query = new URLSearchParams();
  for (const [name, value] of Object.entries(parameters)) {
    if (value !== undefined) query.set(name, String(value));
  }
  query.set('access_token', mapboxPublicToken);

  const response = await fetch(`${mapboxApiUrl}/search/geocode/v6/forward?${query.toString()}`, {
    signal,
  });
  if (!response.ok) throw new Error(`geocoding_refused:${response.status}`);
  return readArray(readRecord(await response.json()).features)
    .map(parseGeocodingFeature)
    .filter(isPresent);
}

export async function forwardGeocodePlaces(lookup: PlaceLookup): Promise<GeocodedPlace[]> {
  const query = lookup.query.trim();
  if (!query) return [];

  const parameters = {
    q: query,
    limit: lookup.limit ?? GEOCODE_RESULT_LIMIT,
    language: coerceAppLanguage(lookup.language),
    types: lookup.includeNeighborhoods
      ? 'place,locality,district,neighborhood,region'
      : 'place,locality,district,region',
    proximity: formatProximity(lookup),
    permanent: lookup.permanent ? 'true' : undefined,
  };
  return requestPlaces(parameters, lookup.signal);
}

export async function forwardGeocodeAddress(
  lookup: LookupOptions & Proximity & { address: string },
): Promise<GeocodedPlace[]> {
  const address = lookup.address.trim();
  if (!address) return [];

  return requestPlaces({
    q: address,
    limit: lookup.limit ?? ADDRESS_RESULT_LIMIT,
    language: coerceAppLanguage(lookup.language),
    types: ADDRESS_TYPES,
    proximity: formatProximity(lookup),
  });
}
