/*
 * Checks the zoom limits of the map layers, the round trip between zoom and region, and bounds
 * across the antimeridian.
 */
import { isInMapBounds, regionToZoom, zoomToRegionCenter } from '../mapGeometry';
import { getMapLayerForZoom } from '../mapLayers';

it.each([
  [3, 'global_city_energy'],
  [7, 'host_city_clusters'],
  [11.49, 'neighborhood_clusters'],
  [11.5, 'venue_event_pins'],
])('at zoom %d, shows the layer %s', (zoom, layer) => {
  expect(getMapLayerForZoom(zoom)).toBe(layer);
  expect(regionToZoom(zoomToRegionCenter(40, -74, zoom))).toBeCloseTo(zoom);
});

it('handles bounds that cross the antimeridian', () => {
  const bounds = { north: 10, south: -10, west: 170, east: -170 };
  // West is greater than east, so the box spans 170 to 180 and -180 to -170. Latitude 10 shows
  // that the northern edge is included.
  expect([179, -179, 0].map((lng) => isInMapBounds(10, lng, bounds))).toEqual([true, true, false]);
});
