import { type Coordinates, haversineDistanceMeters } from '@/core/geo/distance';
import { trimToNull } from '@/core/text/trim';
import { isFiniteNumber } from '@/core/values/read';

import { readTargetCoordinates, resolveNearMeOrigin } from './coordinates';

export const NEARBY_RADIUS_METERS = 12_000;

type Origin = Coordinates | null | undefined;
type EventWithVenue = { venue?: { location?: { coordinates?: readonly unknown[] | null } | null } | null };

type NearbyInput = {
  origin: Origin;
  target: { lat?: unknown; lng?: unknown } | null | undefined;
  /** The distance, if the backend has already measured it. */
  distanceMeters?: number | null;
};

export function readEventVenueCoordinates(event: EventWithVenue) {
  const [lat, lng] = event.venue?.location?.coordinates ?? [];
  return readTargetCoordinates(lat, lng);
}

export function resolveNearbyDistanceMeters({ origin, target, distanceMeters }: NearbyInput): number | null {
  if (isFiniteNumber(distanceMeters) && distanceMeters >= 0) return distanceMeters;

  const from = resolveNearMeOrigin(origin);
  const to = readTargetCoordinates(target?.lat, target?.lng);
  return from && to ? haversineDistanceMeters(from, to) : null;
}

export function isWithinNearbyRadius(input: NearbyInput & { radiusMeters?: number }): boolean {
  const distance = resolveNearbyDistanceMeters(input);
  return distance !== null && distance <= (input.radiusMeters ?? NEARBY_RADIUS_METERS);
}

export function eventIsWithinNearbyRadius(
  event: EventWithVenue,
  origin: Origin,
  distanceMeters?: number | null,
): boolean {
  return isWithinNearbyRadius({ origin, target: readEventVenueCoordinates(event), distanceMeters });
}

export function isPhysicallyNearDiscoveryAnchor(input: {
  deviceCoordinates: Origin;
  physicalCityKey?: string | null;
  discoveryCityKey?: string | null;
  discoveryLat?: number | null;
  discoveryLng?: number | null;
}): boolean {
  const origin = resolveNearMeOrigin(input.deviceCoordinates);
  if (!origin) return false;

  const physicalCityKey = trimToNull(input.physicalCityKey);
  if (physicalCityKey && physicalCityKey === trimToNull(input.discoveryCityKey)) return true;
  return isWithinNearbyRadius({ origin, target: { lat: input.discoveryLat, lng: input.discoveryLng } });
}
