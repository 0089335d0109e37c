import { resolveDiscoveryCityTimezone, resolveKnownCityTimeZone } from '@/domain/geography/cityTimeZone';
import { resolveNearestDiscoveryCityKey } from '@/domain/geography/location/nearestCity';

export type VenueZoneInput = { cityKey?: string | null; venueLat?: number; venueLng?: number };

/** The clock on the venue's wall. A town that the registry lacks shares that of the nearest city. */
export function resolveVenueTimeZone({ cityKey, venueLat, venueLng }: VenueZoneInput): string {
  const known = resolveKnownCityTimeZone(cityKey);
  if (known || venueLat === undefined || venueLng === undefined)
    return known ?? resolveDiscoveryCityTimezone(cityKey);
  const { backendCityKey } = resolveNearestDiscoveryCityKey({ latitude: venueLat, longitude: venueLng });
  return resolveDiscoveryCityTimezone(backendCityKey);
}
