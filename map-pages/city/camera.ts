import type { MapCameraChange } from '@/domain/map/mapGeometry';
import type { MapCameraPadding } from '@/domain/map/mapLayout';
import type { CityMapPagePayload } from '@/domain/map/page/cityPageProtocol';

import type { ProviderMap } from '../common/providerMap';

/** A flight that would take longer, such as one to another city, is a cut. */
const FLIGHT = { speed: 1.8, maxDuration: 2000 };

/** Unlike the provider's own padding, an offset does not outlast its flight. */
function toOffset(padding: MapCameraPadding | null): [number, number] {
  return padding ? [(padding.left - padding.right) / 2, (padding.top - padding.bottom) / 2] : [0, 0];
}

function boundsOf(points: [number, number][]): [number, number, number, number] {
  const lngs = points.map(([lng]) => lng);
  const lats = points.map(([, lat]) => lat);
  return [Math.min(...lngs), Math.min(...lats), Math.max(...lngs), Math.max(...lats)];
}

export function moveCamera(
  map: ProviderMap,
  { flyTo, flyToSearch, center, zoom, cameraPadding, route }: CityMapPagePayload,
): void {
  if (flyToSearch)
    map.flyTo({ ...FLIGHT, center: flyToSearch.center, zoom, offset: toOffset(flyToSearch.padding) });
  else if (flyTo && route.length > 1)
    map.fitBounds(boundsOf(route), { ...FLIGHT, padding: cameraPadding ?? 0, maxZoom: 16 });
  else if (flyTo) map.flyTo({ ...FLIGHT, center, zoom, offset: toOffset(cameraPadding) });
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
