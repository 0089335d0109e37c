import { getDefaultDeviceTimeZone } from '@/core/time/zones';
import { resolveDiscoveryCityTimezone, resolveKnownCityTimeZone } from '@/domain/geography/cityTimeZone';
import { resolveNearestDiscoveryCityKey } from '@/domain/geography/location/nearestCity';

export type VenueZoneInput = {
  cityKey?: string | null;
  venueLat?: number;
  venueLng?: number;
  /** The stored event's time zone. */
  timeZone?: string;
};

/**
 * The venue's time zone, or null if its place doesn't determine one. An unknown town uses the zone of the nearest known
 * city.
 */
export function findVenueTimeZone({ cityKey, venueLat, venueLng }: VenueZoneInput): string | null {
  const known = resolveKnownCityTimeZone(cityKey);
  if (known || venueLat === undefined || venueLng === undefined) return known;
  const { backendCityKey } = resolveNearestDiscoveryCityKey({ latitude: venueLat, longitude: venueLng });
  return resolveDiscoveryCityTimezone(backendCityKey);
}

/** Returns the host's own time zone if neither the place nor the stored event determines one. */
export function resolveVenueTimeZone(venue: VenueZoneInput): string {
  return findVenueTimeZone(venue) ?? venue.timeZone ?? getDefaultDeviceTimeZone();
}
