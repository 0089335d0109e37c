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

/** Null if neither the city nor the position is known. */
export function findVenueTimeZone({ cityKey, venueLat, venueLng }: VenueZoneInput): string | null {
  const known = resolveKnownCityTimeZone(cityKey);
  if (known || venueLat === undefined || venueLng === undefined) return known;
  const { backendCityKey } = resolveNearestDiscoveryCityKey({ latitude: venueLat, longitude: venueLng });
  return resolveDiscoveryCityTimezone(backendCityKey);
}

export function resolveVenueTimeZone(venue: VenueZoneInput): string {
  return findVenueTimeZone(venue) ?? venue.timeZone ?? getDefaultDeviceTimeZone();
}
