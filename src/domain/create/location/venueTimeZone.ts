import { getDefaultDeviceTimeZone } from '@/core/time/zones';
import { resolveDiscoveryCityTimezone, resolveKnownCityTimeZone } from '@/domain/geography/cityTimeZone';
import { resolveNearestDiscoveryCityKey } from '@/domain/geography/location/nearestCity';

export type VenueZoneInput = {
  cityKey?: string | null;
  venueLat?: number;
  venueLng?: number;
  /** Of the stored event. */
  timeZone?: string;
};

/** The clock on the venue's wall, if its place tells it. A town that the registry lacks shares that of the nearest city. */
export function findVenueTimeZone({ cityKey, venueLat, venueLng }: VenueZoneInput): string | null {
  const known = resolveKnownCityTimeZone(cityKey);
  if (known || venueLat === undefined || venueLng === undefined) return known;
  const { backendCityKey } = resolveNearestDiscoveryCityKey({ latitude: venueLat, longitude: venueLng });
  return resolveDiscoveryCityTimezone(backendCityKey);
}

/** For an unknown town that was typed by hand, the host's own clock is the best guess. */
export function resolveVenueTimeZone(venue: VenueZoneInput): string {
  return findVenueTimeZone(venue) ?? venue.timeZone ?? getDefaultDeviceTimeZone();
}
