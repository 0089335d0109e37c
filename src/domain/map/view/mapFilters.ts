import { haversineDistanceMeters, type LatLng } from '@/core/geo/distance';

import { ALL_MAP_AREAS_ID } from '../areas/areaResolution';
import type { MapFilterCategory } from '../lenses/lensFilters';
import type { MapRegion } from '../mapGeometry';
import { type MapRadiusId, resolveMapRadiusOrigin, shouldKeepPinForRadius } from '../mapRadius';
import { isWatchSpotMapPin, type MapPin } from '../pins/mapPin';

export const MAP_CONTENT_MODES = ['both', 'events', 'venues'] as const;
export type MapContentMode = (typeof MAP_CONTENT_MODES)[number];

export const PRIMARY_MAP_CATEGORIES: readonly MapFilterCategory[] = ['all', 'live', 'friends', 'active'];

export type MapFilters = {
  contentMode: MapContentMode;
  lens: MapFilterCategory;
  radius: MapRadiusId;
  areaId: string;
};

export const NO_MAP_FILTERS: MapFilters = {
  contentMode: 'both',
  lens: 'all',
  radius: 'city',
  areaId: ALL_MAP_AREAS_ID,
};

export function hasMapFilters({ contentMode, lens, radius, areaId }: MapFilters): boolean {
  return contentMode !== 'both' || lens !== 'all' || radius !== 'city' || areaId !== ALL_MAP_AREAS_ID;
}

export function selectPinsForMapContentMode(pins: {
  mode: MapContentMode;
  venuePins: MapPin[];
  mixedPins: MapPin[];
}): MapPin[] {
  if (pins.mode === 'venues') return pins.venuePins;
  return pins.mode === 'both' ? pins.mixedPins : pins.mixedPins.filter((pin) => !isWatchSpotMapPin(pin));
}

export function filterPinsByRadius(
  pins: MapPin[],
  radiusId: MapRadiusId,
  view: MapRegion,
  userPosition: LatLng | null,
): MapPin[] {
  if (radiusId === 'city') return pins;
  const origin = resolveMapRadiusOrigin(radiusId, view, userPosition);
  return pins.filter((pin) =>
    shouldKeepPinForRadius({ radiusId, distanceMeters: haversineDistanceMeters(origin, pin) }),
  );
}
