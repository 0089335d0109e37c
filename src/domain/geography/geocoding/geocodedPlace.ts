import { haversineDistanceKm, type LatLng } from '@/core/geo/distance';
import { foldText } from '@/core/text/fold';
import { slugify } from '@/core/text/slug';
import { trimToUndefined } from '@/core/text/trim';
import { isFiniteNumber, readArray, readRecord } from '@/core/values/read';

export type GeocodedPlace = {
  placeName: string;
  displayName: string;
  mapboxId?: string;
  lat: number;
  lng: number;
  fullAddress: string | null;
  countryCode?: string;
  regionCode?: string;
  featureType?: string;
  parentPlaceName?: string;
};

const GEOCODED_DUPLICATE_RADIUS_KM = 40;
const CITY_LEVEL_FEATURE_TYPES: ReadonlySet<string> = new Set(['place', 'locality', 'district']);

function buildDisplayName(
  placeName: string,
  fullAddress: string | null,
  region?: string,
  country?: string,
): string {
  if (fullAddress && !fullAddress.toLowerCase().startsWith(placeName.toLowerCase()))
    return `${placeName}, ${fullAddress}`;
  return region && country ? `${placeName}, ${region}, ${country}` : placeName;
}

export function parseGeocodingFeature(value: unknown): GeocodedPlace | null {
  const feature = readRecord(value);
  const [lng, lat] = readArray(readRecord(feature.geometry).coordinates);
  if (!isFiniteNumber(lat) || !isFiniteNumber(lng)) return null;

  const properties = readRecord(feature.properties);
  const context = readRecord(properties.context);
  const region = readRecord(context.region);
  const country = readRecord(context.country);
  const placeName =
    trimToUndefined(properties.name) ?? trimToUndefined(feature.place_name) ?? 'Unknown place';
  const fullAddress =
    trimToUndefined(properties.place_formatted) ?? trimToUndefined(properties.full_address) ?? null;

  return {
    placeName,
    displayName: buildDisplayName(
      placeName,
      fullAddress,
      trimToUndefined(region.name),
      trimToUndefined(country.name),
    ),
    mapboxId: trimToUndefined(properties.mapbox_id),
    lat,
    lng,
    fullAddress,
    countryCode: trimToUndefined(country.country_code)?.toUpperCase(),
    regionCode: trimToUndefined(region.region_code),
    featureType: trimToUndefined(properties.feature_type),
    parentPlaceName: trimToUndefined(readRecord(context.place).name),
  };
}

export function isCityLevelGeocodeResult({ featureType }: Pick<GeocodedPlace, 'featureType'>): boolean {
  return !featureType || CITY_LEVEL_FEATURE_TYPES.has(featureType);
}

type Town = LatLng & { city: string };

/** Whether two records describe one town. Their keys and labels may differ. */
export function isSameTown(a: Town, b: Town): boolean {
  return foldText(a.city) === foldText(b.city) && haversineDistanceKm(a, b) <= GEOCODED_DUPLICATE_RADIUS_KM;
}

export function buildCityKeyFromGeocode({
  placeName,
  regionCode,
  countryCode,
}: Pick<GeocodedPlace, 'placeName' | 'regionCode' | 'countryCode'>): string {
  // Don't remove accents first: stored keys have a dash in place of each accented letter.
  const parts = [placeName, regionCode?.split('-').at(-1), countryCode].map((part) => slugify(part ?? ''));
  return parts.filter(Boolean).join('-') || 'custom-city';
}
