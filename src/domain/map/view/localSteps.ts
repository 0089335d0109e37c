import type { LatLng } from '@/core/geo/distance';
import { type MapDrillTarget, resolveViewportCityDrillTarget } from '@/domain/globe/cityFocus';

import { ALL_MAP_AREAS_ID } from '../areas/areaResolution';
import type { CityCluster } from '../clusters/mapClusters';
import { isFoundationCityScopeOpen } from '../data/foundationScope';
import {
  type MapCameraChange,
  type MapRegion,
  regionToZoom,
  squareRegion,
  zoomToRegionCenter,
} from '../mapGeometry';
import type { MapPinSheet } from '../sheets/pinSheet';
import { regionFromRouteCoordinates } from '../walkingRoute';
import { getSelectionFocusRegion, mapCameraStateToRegion, resolveNearMeRegion } from './focusRegions';
import type { MapFilters } from './mapFilters';
import { type MapDirections, type MapViewState, type MapViewStep, NOTHING_OPEN } from './mapViewState';

const CLUSTER_OPEN_ZOOM = 12.5;
const SEARCH_DELTA = 0.012;

/** Clears the last camera, so that the map loads and draws the pins of the destination. */
export function flyTo(view: MapViewState, region: MapRegion | null): MapViewStep {
  return { camera: null, cameraRegion: region, cameraFlyToken: view.cameraFlyToken + 1 };
}

const SAME_CAMERA = 1e-3;

/**
 * On a slow connection, the city's map opens before its pins have loaded. This then moves the map to the pins, unless
 * the member has moved it already.
 */
export function moveOnToPins(view: MapViewState, opened: MapRegion): MapViewStep {
  const { camera, cameraRegion, zoomLevel, drillTarget } = view;
  if (zoomLevel !== 'local' || cameraRegion || drillTarget) return {};
  const isWhereItOpened =
    !camera ||
    Math.max(
      Math.abs(camera.center[0] - opened.longitude),
      Math.abs(camera.center[1] - opened.latitude),
      Math.abs(camera.zoom - regionToZoom(opened)),
    ) < SAME_CAMERA;
  return isWhereItOpened ? flyTo(view, null) : {};
}

export function openLocalMap(
  view: MapViewState,
  region: MapRegion | null,
  drillTarget: MapDrillTarget | null = null,
): MapViewStep {
  return {
    ...NOTHING_OPEN,
    ...flyTo(view, region),
    zoomLevel: 'local',
    drillTarget,
    drilledCountry: null,
    globeFocusCamera: null,
    pendingCityFocus: null,
    filters: { ...view.filters, areaId: ALL_MAP_AREAS_ID },
  };
}

/** Keeps the camera, so that the visible pins stay while the map moves a little. */
export function focusCoordinate(
  view: MapViewState,
  coordinate: LatLng,
  fallbackRegion: MapRegion,
): MapViewStep {
  const currentRegion = mapCameraStateToRegion(view.camera, view.cameraRegion ?? fallbackRegion);
  const region = getSelectionFocusRegion({ coordinate, currentRegion, mapBounds: view.camera?.bounds });
  return { ...flyTo(view, region), camera: view.camera };
}

export function openPinSheet(
  view: MapViewState,
  pinSheet: MapPinSheet,
  fallbackRegion: MapRegion,
): MapViewStep {
  return { ...NOTHING_OPEN, ...focusCoordinate(view, pinSheet.coordinate, fallbackRegion), pinSheet };
}

export function zoomIntoCluster(view: MapViewState, { coordinates: [lat, lng] }: CityCluster): MapViewStep {
  return { ...NOTHING_OPEN, ...flyTo(view, zoomToRegionCenter(lat, lng, CLUSTER_OPEN_ZOOM)) };
}

export function flyToSearchedSpot(view: MapViewState, spot: LatLng): MapViewStep {
  return {
    ...openLocalMap(view, squareRegion(spot.lat, spot.lng, SEARCH_DELTA), view.drillTarget),
    searchFlyTarget: spot,
  };
}

/** A position or a route that arrives late must not close what the member has opened. */
export function hasOpenedSomething(view: MapViewState): boolean {
  const { selectedCity, previewedCountry, pinSheet, externalPlace, directions, sliderEventId } = view;
  return Boolean(
    selectedCity ?? previewedCountry ?? pinSheet ?? externalPlace ?? directions ?? sliderEventId,
  );
}

export function flyNearMe(view: MapViewState, position: LatLng): MapViewStep {
  if (hasOpenedSomething(view)) return { devicePosition: position };
  return { ...openLocalMap(view, resolveNearMeRegion(position, view.camera)), devicePosition: position };
}

export function showDirections(view: MapViewState, directions: MapDirections): MapViewStep {
  if (view.zoomLevel !== 'local' || hasOpenedSomething(view)) return {};
  return {
    ...NOTHING_OPEN,
    ...flyTo(view, regionFromRouteCoordinates(directions.route.coordinates)),
    directions,
  };
}

export function changeFilters(view: MapViewState, changes: Partial<MapFilters>): MapViewStep {
  return { ...NOTHING_OPEN, filters: { ...view.filters, ...changes } };
}

/**
 * Panning to another city loads that city's events and places. The member's own city needs no `drillTarget`, which would
 * ignore the dates of the member's trip.
 */
export function followCamera(
  view: MapViewState,
  camera: MapCameraChange,
  { shownCityKey, ownCityKey, cities }: { shownCityKey: string; ownCityKey: string; cities: CityCluster[] },
): MapViewStep {
  const target = view.zoomLevel === 'local' ? resolveViewportCityDrillTarget(camera, cities) : null;
  if (!target || isFoundationCityScopeOpen(target.backendCityKey, shownCityKey)) return { camera };
  const isOwnCity = isFoundationCityScopeOpen(target.backendCityKey, ownCityKey);
  return {
    camera,
    drillTarget: isOwnCity ? null : target,
    filters: { ...view.filters, areaId: ALL_MAP_AREAS_ID },
  };
}
