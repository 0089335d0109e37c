import type { LngLatTuple } from '@/domain/map/mapCoordinates';
import type { MapCameraChange } from '@/domain/map/mapGeometry';
import {
  MAP_FILTER_PILLS_CLEARANCE,
  MAP_FILTER_PILLS_HEIGHT,
  type MapCameraPadding,
} from '@/domain/map/mapLayout';
import type { CityMapPagePayload } from '@/domain/map/page/cityPageProtocol';

import type { ProviderMap } from '../common/providerMap';

/** A flight that would take longer than `maxDuration`, such as one to another city, is replaced by a jump. */
const FLIGHT = { speed: 1.8, maxDuration: 2000 };
const MARKER_REACH = 28;
/** Extra space for the zoom buttons at the right edge. On a short screen, they reach half-way up. */
const CONTROLS_CLEARANCE = 40;
const MARKER_RADIUS = 15;
const TILE_SIZE = 512;
const SAME_LNG_DEGREES = 1e-5;
const TILT_MARGIN = 0.5;

/**
 * Converts the padding to an offset. An offset applies only to one flight, but the provider would keep a padding for
 * later flights.
 */
function toOffset(padding: MapCameraPadding | null): [number, number] {
  return padding ? [(padding.left - padding.right) / 2, (padding.top - padding.bottom) / 2] : [0, 0];
}

function boundsOf(points: [number, number][]): [number, number, number, number] {
  const lngs = points.map(([lng]) => lng);
  const lats = points.map(([, lat]) => lat);
  return [Math.min(...lngs), Math.min(...lats), Math.max(...lngs), Math.max(...lats)];
}

/** Use `easeTo` for reduced motion. The provider would skip a flight and then ignore its offset. */
function fly(map: ProviderMap, center: [number, number], zoom: number, offset: [number, number]) {
  const target = { center, zoom, offset };
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) map.easeTo(target);
  else map.flyTo({ ...FLIGHT, ...target });
}

/** Adds space for the markers and their names, which are larger than the point that they mark. */
function withRoomForMarkers({ top, bottom, left, right }: MapCameraPadding): MapCameraPadding {
  return {
    top: top + MARKER_REACH,
    bottom: bottom + MARKER_REACH,
    left: left + MARKER_REACH,
    right: right + MARKER_REACH,
  };
}

/**
 * The app centres the map a little south of a selected pin, so that the sheet below doesn't cover the pin. A tilted map
 * would shrink that distance. So this moves the camera until the pin appears where a flat map would show it.
 */
function flyToSelectedPin(
  map: ProviderMap,
  { pins, selectedPinId, center, zoom }: CityMapPagePayload,
): boolean {
  const pin = pins.find(({ id }) => id === selectedPinId);
  if (!pin || Math.abs(pin.lng - center[0]) > SAME_LNG_DEGREES) return false;

  const pixelsPerDegree = (TILE_SIZE * 2 ** zoom) / 360 / Math.cos((pin.lat * Math.PI) / 180);
  const lift = (pin.lat - center[1]) * pixelsPerDegree;
  fly(map, [pin.lng, pin.lat], zoom, [0, -lift]);
  return true;
}

/** A tilted map draws the near end of a route larger than a flat map, so zoom out a little. */
function flyToRoute(map: ProviderMap, route: [number, number][], padding: MapCameraPadding) {
  const bounds = boundsOf(route);
  const [west, south, east, north] = bounds;
  const fitted = map.cameraForBounds(bounds, { padding: withRoomForMarkers(padding), maxZoom: 16 });
  const zoom = (fitted?.zoom ?? map.getZoom()) - TILT_MARGIN;
  fly(map, [(west + east) / 2, (south + north) / 2], zoom, toOffset(padding));
}

export function moveCamera(map: ProviderMap, payload: CityMapPagePayload): void {
  const { flyTo, flyToSearch, center, zoom, cameraPadding, route, clusters, framesClusters } = payload;
  if (flyToSearch) return fly(map, flyToSearch.center, zoom, toOffset(flyToSearch.padding));
  if (!flyTo) return;

  if (cameraPadding && route.length > 1) {
    flyToRoute(map, route, cameraPadding);
  } else if (cameraPadding && framesClusters && clusters.length > 1) {
    const cities = boundsOf(clusters.map(({ lng, lat }) => [lng, lat]));
    const { right, ...padding } = withRoomForMarkers(cameraPadding);
    map.fitBounds(cities, {
      ...FLIGHT,
      padding: { ...padding, right: right + CONTROLS_CLEARANCE },
      maxZoom: zoom,
    });
  } else if (!flyToSelectedPin(map, payload)) {
    fly(map, center, zoom, toOffset(cameraPadding));
  }
}

/**
 * The corners of the visible area below `top`, in order around the area. `margin` is the distance from the page's
 * edges.
 */
function readCorners(map: ProviderMap, top: number, margin = 0): LngLatTuple[] {
  const { clientWidth, clientHeight } = map.getContainer();
  const [left, right] = [margin, clientWidth - margin];
  const [upper, lower] = [Math.min(top, clientHeight / 2) + margin, clientHeight - margin];
  const corners: [number, number][] = [
    [left, upper],
    [right, upper],
    [right, lower],
    [left, lower],
  ];
  return corners.map((corner) => {
    const { lng, lat } = map.unproject(corner);
    return [lng, lat];
  });
}

export function readCamera(map: ProviderMap): MapCameraChange {
  const { lng, lat } = map.getCenter();
  // Leave out the strip behind the filters. It shows the farthest part of a tilted map, and would load the pins of a
  // much larger area.
  const [west, south, east, north] = boundsOf(readCorners(map, MAP_FILTER_PILLS_HEIGHT));
  return {
    zoom: map.getZoom(),
    center: [lng, lat],
    bounds: { north, south, east, west },
    outline: readCorners(map, MAP_FILTER_PILLS_CLEARANCE, MARKER_RADIUS),
  };
}
