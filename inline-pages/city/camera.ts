import type { MapCameraChange } from '@/domain/map/mapGeometry';
import type { MapCameraPadding } from '@/domain/map/mapLayout';
import type { CityMapPagePayload } from '@/domain/map/page/cityPageProtocol';

import type { ProviderMap } from '../common/providerMap';

/** A flight that would take longer, such as one to another city, is a cut. */
const FLIGHT = { speed: 1.8, maxDuration: 2000 };
const MARKER_REACH = 28;
/** The zoom buttons stand along the right edge, and on a short screen reach half-way up it. */
const CONTROLS_CLEARANCE = 40;

/** Unlike the provider's own padding, an offset does not outlast its flight. */
function toOffset(padding: MapCameraPadding | null): [number, number] {
  return padding ? [(padding.left - padding.right) / 2, (padding.top - padding.bottom) / 2] : [0, 0];
}

function boundsOf(points: [number, number][]): [number, number, number, number] {
  const lngs = points.map(([lng]) => lng);
  const lats = points.map(([, lat]) => lat);
  return [Math.min(...lngs), Math.min(...lats), Math.max(...lngs), Math.max(...lats)];
}

/** The provider drops a flight's offset when it skips the flight, but keeps that of an ease. */
function fly(map: ProviderMap, center: [number, number], zoom: number, padding: MapCameraPadding | null) {
  const target = { center, zoom, offset: toOffset(padding) };
  if (matchMedia('(prefers-reduced-motion: reduce)').matches) map.easeTo(target);
  else map.flyTo({ ...FLIGHT, ...target });
}

/** A marker and its name reach beyond the point that they stand on. */
function withRoomForMarkers({ top, bottom, left, right }: MapCameraPadding): MapCameraPadding {
  return {
    top: top + MARKER_REACH,
    bottom: bottom + MARKER_REACH,
    left: left + MARKER_REACH,
    right: right + MARKER_REACH,
  };
}

export function moveCamera(
  map: ProviderMap,
  { flyTo, flyToSearch, center, zoom, cameraPadding, route, clusters, framesClusters }: CityMapPagePayload,
): void {
  if (flyToSearch) return fly(map, flyToSearch.center, zoom, flyToSearch.padding);
  if (!flyTo) return;

  if (cameraPadding && route.length > 1) {
    const padding = withRoomForMarkers(cameraPadding);
    map.fitBounds(boundsOf(route), { ...FLIGHT, padding, maxZoom: 16 });
  } else if (cameraPadding && framesClusters && clusters.length > 1) {
    const cities = boundsOf(clusters.map(({ lng, lat }) => [lng, lat]));
    const { right, ...padding } = withRoomForMarkers(cameraPadding);
    map.fitBounds(cities, {
      ...FLIGHT,
      padding: { ...padding, right: right + CONTROLS_CLEARANCE },
      maxZoom: zoom,
    });
  } else {
    fly(map, center, zoom, cameraPadding);
  }
}

export function readCamera(map: ProviderMap): MapCameraChange {
  const { lng, lat } = map.getCenter();
  const bounds = map.getBounds();
  return {
    zoom: map.getZoom(),
    center: [lng, lat],
    bounds: {
      north: bounds.getNorth(),
      south: bounds.getSouth(),
      east: bounds.getEast(),
      west: bounds.getWest(),
    },
  };
}
