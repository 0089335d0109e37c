export type MapLayer =
  | 'global_city_energy'
  | 'host_city_clusters'
  | 'neighborhood_clusters'
  | 'venue_event_pins';

const GLOBE_MAX_ZOOM = 3;
const HOST_CITY_MAX_ZOOM = 7;

const VENUE_PIN_MIN_ZOOM = 11.5;
const VENUE_LABEL_MIN_ZOOM = 12;

export function getMapLayerForZoom(zoom: number): MapLayer {
  if (zoom <= GLOBE_MAX_ZOOM) return 'global_city_energy';
  if (zoom <= HOST_CITY_MAX_ZOOM) return 'host_city_clusters';
  return zoom < VENUE_PIN_MIN_ZOOM ? 'neighborhood_clusters' : 'venue_event_pins';
}

export const isGlobalCityEnergyLayer = (layer: MapLayer) => layer === 'global_city_energy';
export const isVenueEventPinLayer = (layer: MapLayer) => layer === 'venue_event_pins';

export const shouldShowVenuePinLabels = (zoom: number) => zoom >= VENUE_LABEL_MIN_ZOOM;

/** The local map never turns into the globe, however far the member zooms out. */
export function resolveMapLayerForNavigationMode(layer: MapLayer, navigationMode: string): MapLayer {
  return navigationMode === 'local' && isGlobalCityEnergyLayer(layer) ? 'host_city_clusters' : layer;
}
