import { isFiniteNumber } from '@/core/values/read';
import { resolveBackendCityKeyFromName } from '@/domain/geography/backendCityKeys';
import { type BoundingBox, buildBboxAroundPoint } from '@/domain/geography/boundingBox';
import type { SupportedCity } from '@/domain/geography/cityTypes';
import {
  buildCityKeyFromGeocode,
  type GeocodedPlace,
  isCityLevelGeocodeResult,
  isSameTown,
} from '@/domain/geography/geocoding/geocodedPlace';
import { LOCATION_ALIASES } from '@/domain/geography/markets/locationAliases';
import { describeRegion } from '@/domain/geography/regionNames';
import { getSupportedCity } from '@/domain/geography/supportedCities';
import { normalizeSearchText } from '@/domain/search/searchText';

import type { RecentTravelDestination, TravelDestinationSource } from './travelModeState';

export type TravelDestinationOption = {
  key: string;
  label: string;
  city: string;
  state?: string;
  country?: string;
  lat: number;
  lng: number;
  bbox?: BoundingBox;
  source: TravelDestinationSource;
  mapboxId?: string;
  supportedCity?: SupportedCity;
};

export const DEFAULT_GEOCODED_CITY_RADIUS_KM = 15;
export const DEFAULT_GEOCODED_NEIGHBORHOOD_RADIUS_KM = 3;

const NEIGHBORHOOD_FEATURE_TYPES = ['neighborhood', 'locality', 'district'];

function joinLabel(...parts: (string | undefined)[]): string {
  return parts.filter(Boolean).join(', ');
}

export function toRegistryOption(supportedCity: SupportedCity): TravelDestinationOption {
  const { cityKey, label, city, region, country, lat, lng, bbox } = supportedCity;
  return {
    key: cityKey,
    label: joinLabel(label, describeRegion(region), country),
    city,
    state: region,
    country,
    lat,
    lng,
    bbox,
    source: 'registry',
    supportedCity,
  };
}

export function getRegistryTravelDestination(
  cityKey: string | null | undefined,
): TravelDestinationOption | null {
  const city = getSupportedCity(cityKey);
  return city ? toRegistryOption(city) : null;
}

/** Also converts a stored trip back to its option. */
export function recentToOption(recent: Partial<RecentTravelDestination>): TravelDestinationOption | null {
  const { state, country, lat, lng } = recent;
  const city = recent.city?.trim();
  if (!city || !isFiniteNumber(lat) || !isFiniteNumber(lng)) return null;

  const source = recent.destinationSource ?? 'geocoded';
  return {
    key: recent.cityKey || city,
    label: joinLabel(city, describeRegion(state), country),
    city,
    state,
    country,
    lat,
    lng,
    source,
  };
}

/** Several cities have neighbourhoods with the same name, so the place's city and country must match, too. */
function findKnownNeighborhoodKey(place: GeocodedPlace): string | undefined {
  if (!NEIGHBORHOOD_FEATURE_TYPES.includes(place.featureType ?? '')) return undefined;

  const name = normalizeSearchText(place.placeName);
  const parentCityKey = resolveBackendCityKeyFromName(place.parentPlaceName);
  const match = [...LOCATION_ALIASES].find(
    ([, alias]) =>
      alias.type === 'neighborhood' &&
      alias.parentCityKey === parentCityKey &&
      (!place.countryCode || place.countryCode === alias.country) &&
      normalizeSearchText(alias.displayName) === name,
  );
  return match?.[0];
}

export function buildGeocodedDestinationOption(place: GeocodedPlace): TravelDestinationOption | null {
  if (!isCityLevelGeocodeResult(place) && place.featureType !== 'neighborhood') return null;

  const neighborhoodKey = findKnownNeighborhoodKey(place);
  const radiusKm = neighborhoodKey
    ? DEFAULT_GEOCODED_NEIGHBORHOOD_RADIUS_KM
    : DEFAULT_GEOCODED_CITY_RADIUS_KM;
  return {
    key: neighborhoodKey ?? buildCityKeyFromGeocode(place),
    label: place.displayName,
    city: place.placeName,
    mapboxId: place.mapboxId,
    state: place.regionCode,
    country: place.countryCode,
    lat: place.lat,
    lng: place.lng,
    bbox: buildBboxAroundPoint(place.lat, place.lng, radiusKm),
    source: 'geocoded',
  };
}

export function mergeGeocodedTravelDestinations(
  registryOptions: readonly TravelDestinationOption[],
  places: readonly GeocodedPlace[],
): TravelDestinationOption[] {
  const merged = [...registryOptions];
  for (const option of places.map(buildGeocodedDestinationOption)) {
    if (!option || registryOptions.some((known) => isSameTown(known, option))) continue;
    if (!merged.some(({ key }) => key.toLowerCase() === option.key.toLowerCase())) merged.push(option);
  }
  return merged;
}
