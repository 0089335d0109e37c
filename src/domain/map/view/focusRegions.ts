import { haversineDistanceKm, type LatLng } from '@/core/geo/distance';
import { isValidLatLng } from '@/core/geo/position';
import { clamp } from '@/core/values/numbers';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { resolveHostCityCenter } from '@/domain/geography/markets/localAreas';

import { findBusiestView } from '../camera/busiestView';
import { readLatLngTuple } from '../mapCoordinates';
import {
  filterPinsInBounds,
  isPinCoordinateInMapBounds,
  type MapBounds,
  type MapCameraChange,
  type MapRegion,
  regionAroundPoints,
  regionToBounds,
  regionToZoom,
  squareRegion,
  zoomToRegionCenter,
} from '../mapGeometry';
import { applyMapSheetViewportOffset, type MapFrame } from '../mapLayout';

const DEFAULT_MAP_CENTER: LatLng = { lat: 40.7128, lng: -74.006 };

const LOCAL_DELTA = { min: 0.085, max: 0.22 };
const OPENING_ZOOM = 11.6;
const NEARBY_PIN_KM = 120;
const SELECTION_ZOOM = { min: 12.6, max: 13.4 };
const SAME_SPOT_DEGREES = 0.0012;
const MAX_SEARCH_SPAN_DEGREES = 12;

export function mapCameraStateToRegion(camera: MapCameraChange | null, fallback: MapRegion): MapRegion {
  return camera ? zoomToRegionCenter(camera.center[1], camera.center[0], Math.max(1, camera.zoom)) : fallback;
}

type MappedCity = {
  backendCityKey: string;
  /** The centre of a place that the registry doesn't know. */
  preferredCenter?: LatLng | null;
  pins: readonly LatLng[];
};

/** Frames a city's pins. The map moves away from the city's centre only if the pins are far from it. */
function buildLocalMapRegion(city: MappedCity): MapRegion {
  const center = city.preferredCenter ?? resolveHostCityCenter(city.backendCityKey) ?? DEFAULT_MAP_CENTER;
  const box = regionAroundPoints(
    city.pins.filter((pin) => haversineDistanceKm(center, pin) <= NEARBY_PIN_KM),
  );
  if (!box) return squareRegion(center.lat, center.lng, LOCAL_DELTA.min);

  const latitudeDelta = clamp(box.latitudeDelta * 1.35, LOCAL_DELTA.min, LOCAL_DELTA.max);
  const longitudeDelta = clamp(box.longitudeDelta * 1.35, LOCAL_DELTA.min, LOCAL_DELTA.max);
  const isCentral =
    Math.abs(center.lat - box.latitude) <= 0.75 * latitudeDelta &&
    Math.abs(center.lng - box.longitude) <= 0.75 * longitudeDelta;
  const pull = isCentral ? 0 : 0.65;
  return {
    latitude: center.lat + (box.latitude - center.lat) * pull,
    longitude: center.lng + (box.longitude - center.lng) * pull,
    latitudeDelta,
    longitudeDelta,
  };
}

export const listEventPositions = (events: readonly Pick<DiscoveryEvent, 'venue'>[]): LatLng[] =>
  events.flatMap(({ venue }) => readLatLngTuple(venue.location.coordinates) ?? []);

export function atPinZoom(region: MapRegion, pins: LatLng[] = [], frame: MapFrame | null = null): MapRegion {
  if (regionToZoom(region) >= OPENING_ZOOM) return region;

  const inRegion = filterPinsInBounds(pins, regionToBounds(region));
  const busiest = frame && findBusiestView(inRegion, OPENING_ZOOM, frame);
  const { lat, lng } = busiest ?? { lat: region.latitude, lng: region.longitude };
  return zoomToRegionCenter(lat, lng, OPENING_ZOOM);
}

/** Where a city's map opens. If all of its pins are beside the centre, the centre alone would look like an empty map. */
export function buildOpeningRegion(city: MappedCity, frame: MapFrame | null): MapRegion {
  const region = buildLocalMapRegion(city);
  const center = { lat: region.latitude, lng: region.longitude };
  const pins = city.pins.filter((pin) => haversineDistanceKm(center, pin) <= NEARBY_PIN_KM);
  const isEmpty = filterPinsInBounds(pins, regionToBounds(region)).length === 0;
  const busiest = isEmpty && frame && findBusiestView(pins, OPENING_ZOOM, frame);
  return busiest
    ? zoomToRegionCenter(busiest.lat, busiest.lng, OPENING_ZOOM)
    : atPinZoom(region, pins, frame);
}

export function getSelectionFocusRegion(selection: {
  coordinate: LatLng;
  currentRegion: MapRegion;
  mapBounds?: MapBounds | null;
}): MapRegion {
  const { coordinate, currentRegion } = selection;
  const isInView = isPinCoordinateInMapBounds(coordinate, selection.mapBounds);
  const zoom = regionToZoom(currentRegion);
  const at = (targetZoom: number) => zoomToRegionCenter(coordinate.lat, coordinate.lng, targetZoom);

  if (zoom < SELECTION_ZOOM.min || currentRegion.latitudeDelta > 0.024) {
    const target = isInView ? clamp(zoom + 0.45, SELECTION_ZOOM.min, SELECTION_ZOOM.max) : SELECTION_ZOOM.max;
    return applyMapSheetViewportOffset(at(target));
  }

  const factor = isInView ? 0.9 : 0.76;
  const closest = at(SELECTION_ZOOM.max);
  return applyMapSheetViewportOffset({
    ...closest,
    latitudeDelta: Math.max(currentRegion.latitudeDelta * factor, closest.latitudeDelta),
    longitudeDelta: currentRegion.longitudeDelta * factor,
  });
}

/** Pressing "near me" again at the same spot zooms in. */
export function resolveNearMeRegion({ lat, lng }: LatLng, camera: MapCameraChange | null): MapRegion {
  const isThere =
    camera &&
    Math.max(Math.abs(camera.center[1] - lat), Math.abs(camera.center[0] - lng)) <= SAME_SPOT_DEGREES;
  return zoomToRegionCenter(lat, lng, isThere ? clamp(camera.zoom + 1, 14, 16) : 14);
}

export function buildSearchMapEventRegion(events: readonly DiscoveryEvent[]): MapRegion | null {
  const box = regionAroundPoints(
    events
      .map(({ venue }) => ({ lat: venue.location.coordinates[0], lng: venue.location.coordinates[1] }))
      .filter(({ lat, lng }) => isValidLatLng(lat, lng) && Math.max(Math.abs(lat), Math.abs(lng)) >= 0.0001),
  );
  if (!box || Math.max(box.latitudeDelta, box.longitudeDelta) > MAX_SEARCH_SPAN_DEGREES) return null;

  const withMargin = (span: number) => Math.max(0.025, span * 1.35 + 0.01);
  return {
    ...box,
    latitudeDelta: withMargin(box.latitudeDelta),
    longitudeDelta: withMargin(box.longitudeDelta),
  };
}

export function frameFoundEvents(events: readonly DiscoveryEvent[], frame: MapFrame): MapRegion | null {
  const region = buildSearchMapEventRegion(events);
  const zoom = region && Math.max(regionToZoom(region), OPENING_ZOOM);
  const spot = zoom && findBusiestView(listEventPositions(events), zoom, frame);
  return spot ? zoomToRegionCenter(spot.lat, spot.lng, zoom) : region;
}
