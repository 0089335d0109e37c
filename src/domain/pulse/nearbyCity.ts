/*
 * Compares a place with an anchor city, either loosely or exactly. The loose test passes on an
 * equal city key, a shared metro area or a matching city label. The exact test needs both sides to
 * resolve to the same local area.
 */
import { trimToNull } from '@/core/text/trim';
import { matchesDiscoveryCityLabel } from '@/domain/discovery/cityScopes';
import { placeMatchesMetroArea, resolveLocalArea } from '@/domain/geography/markets/localAreas';

export type NearbyAnchor = { backendCityKey?: string | null; cityName?: string | null };
type Placed = { city?: string | null; cityKey?: string | null };

export function hasNearbyAnchor({ backendCityKey, cityName }: NearbyAnchor): boolean {
  return trimToNull(backendCityKey) !== null || trimToNull(cityName) !== null;
}

export function matchesPulseNearbyCity(
  { city, cityKey }: Placed,
  { backendCityKey, cityName }: NearbyAnchor,
): boolean {
  // The null check below keeps two absent keys from counting as equal.
  const key = trimToNull(cityKey);
  return (
    (key !== null && key === trimToNull(backendCityKey)) ||
    placeMatchesMetroArea({
      anchorCityKey: backendCityKey,
      anchorCityName: cityName,
      placeCityKey: cityKey,
      placeCityName: city,
    }) ||
    matchesDiscoveryCityLabel(city, cityName)
  );
}

export function matchesPulseExactLocalArea({ city, cityKey }: Placed, anchor: NearbyAnchor): boolean {
  // An anchor that resolves to 'unknown' matches nothing; otherwise any two unresolved places
  // would share an area.
  const { localAreaKey } = resolveLocalArea({ cityKey: anchor.backendCityKey, cityName: anchor.cityName });
  return (
    localAreaKey !== 'unknown' && localAreaKey === resolveLocalArea({ cityKey, cityName: city }).localAreaKey
  );
}
