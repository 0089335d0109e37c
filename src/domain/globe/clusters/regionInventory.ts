/*
 * Narrows loaded events or spots to one city, matching each by both its key and its city name.
 */
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { placeMatchesRegion } from '@/domain/geography/scope/regionMatching';
import type { WatchPlace } from '@/domain/places/watchPlace';

export function filterDiscoveryEventsByCityKey(events: DiscoveryEvent[], key: string): DiscoveryEvent[] {
  const regionBackendCityKey = key.trim();
  // A blank key means no filter. The caller then gets its own array back, not a copy, so changing
  // the result would change the input.
  if (!regionBackendCityKey) return events;
  return events.filter(({ cityKey, venue }) =>
    placeMatchesRegion({ cityKey, cityName: venue.location.city, regionBackendCityKey }),
  );
}

export function filterDiscoverySpotsByCityKey(spots: WatchPlace[], key: string): WatchPlace[] {
  const regionBackendCityKey = key.trim();
  if (!regionBackendCityKey) return spots;
  return spots.filter(({ cityKey, cityName }) =>
    placeMatchesRegion({ cityKey, cityName, regionBackendCityKey }),
  );
}
