/*
 * Turns an active trip into a camera key and gives the map a region to move to when that key
 * changes. The caller stores `nextPreviousKey` and passes it in again as `previousKey`.
 */
import type { MapRegion } from '@/domain/map/mapGeometry';
import type { TravelModeState } from '@/domain/travel/travelModeState';

type Trip = Partial<Pick<TravelModeState, 'isActive' | 'city' | 'cityKey' | 'lat' | 'lng'>>;

export function buildTravelDestinationCameraKey(trip: Trip | null | undefined): string | null {
  const city = trip?.city?.trim();
  return trip?.isActive && city ? [trip.cityKey, trip.lat, trip.lng, city].join(':') : null;
}

export function resolveTravelDestinationRecenter(input: {
  destinationKey: string | null;
  previousKey: string | null;
  destinationRegion: MapRegion;
  mapActive: boolean;
}): { nextPreviousKey: string | null; recenterRegion: MapRegion | null } {
  const { destinationKey, previousKey, destinationRegion, mapActive } = input;
  const isNew = destinationKey !== null && destinationKey !== previousKey;
  // The key is handed back even while the map is inactive, so a later call with the same key gives
  // no region.
  return { nextPreviousKey: destinationKey, recenterRegion: isNew && mapActive ? destinationRegion : null };
}
