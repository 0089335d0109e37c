/*
 * Turns a discovery snapshot into the location that the app works with, and decides whether two
 * locations are the same place. The caller supplies the revision; nothing here increases it.
 * Missing country and coordinates are taken from the supported city.
 */
import type { Coordinates } from '@/core/geo/distance';
import { isValidIanaTimeZone } from '@/core/time/zones';
import { isFiniteNumber } from '@/core/values/read';

import { resolveDiscoveryCityTimezone } from '../cityTimeZone';
import { getSupportedCity } from '../supportedCities';
import type { DiscoveryContextSnapshot } from './discoverySnapshot';

export type DiscoveryLocation = {
  mode: 'travel' | 'local';
  cityKey: string;
  displayName: string;
  countryCode: string;
  timezone: string;
  source: 'device' | 'profile' | 'user' | 'fallback';
  center?: Coordinates;
  /** Increases each time that the location changes. */
  revision: number;
};

export type UncommittedDiscoveryLocation = Omit<DiscoveryLocation, 'revision'>;

const LOCATION_SOURCES: Record<DiscoveryContextSnapshot['source'], DiscoveryLocation['source']> = {
  device: 'device',
  home_city: 'profile',
  default: 'fallback',
  travel_mode: 'user',
  exploration: 'user',
  onboarding: 'user',
};

const IDENTITY_FIELDS = ['mode', 'cityKey', 'displayName', 'countryCode', 'timezone', 'source'] as const;

/**
 * Locally, the centre follows the device, so a moved centre is still the same place. On a trip, another point is
 * another place.
 */
export function isSameDiscoveryLocation(
  current: UncommittedDiscoveryLocation | null,
  next: UncommittedDiscoveryLocation,
): boolean {
  if (!current || IDENTITY_FIELDS.some((field) => current[field] !== next[field])) return false;
  // The modes are already known to be equal here, so checking one is enough. Two trip locations
  // that both lack a centre also count as the same.
  return (
    next.mode === 'local' ||
    (current.center?.latitude === next.center?.latitude &&
      current.center?.longitude === next.center?.longitude)
  );
}

function resolveSnapshotTimeZone({ travelTimeZone, backendCityKey }: DiscoveryContextSnapshot): string {
  // An invalid travel time zone is ignored in favour of the city's, so it can't reach code that
  // formats dates with it.
  return travelTimeZone && isValidIanaTimeZone(travelTimeZone)
    ? travelTimeZone
    : resolveDiscoveryCityTimezone(backendCityKey);
}

export function buildCanonicalDiscoveryLocation(
  snapshot: DiscoveryContextSnapshot,
  revision: number,
): { location: DiscoveryLocation; backendCityKey: string | null } {
  const city = getSupportedCity(snapshot.backendCityKey) ?? getSupportedCity(snapshot.cityKey);
  // The snapshot's own point wins over the city's centre. `??` keeps a coordinate of 0, which is
  // valid on the equator or the prime meridian.
  const latitude = snapshot.lat ?? city?.lat;
  const longitude = snapshot.lng ?? city?.lng;

  return {
    backendCityKey: snapshot.backendCityKey,
    location: {
      mode: snapshot.mode,
      cityKey: snapshot.cityKey,
      displayName: snapshot.cityName,
      countryCode: snapshot.countryCode ?? city?.country ?? 'US',
      timezone: resolveSnapshotTimeZone(snapshot),
      source: LOCATION_SOURCES[snapshot.source],
      center: isFiniteNumber(latitude) && isFiniteNumber(longitude) ? { latitude, longitude } : undefined,
      revision,
    },
  };
}
