import { filterPinsInBounds, type MapBounds } from '../mapGeometry';
import { isVenueEventPinLayer, type MapLayer } from '../mapLayers';
import type { MapPin } from './mapPin';
import { filterProductionMapPins } from './productionPins';
import { capMapPinsForRender, type RenderCapOptions } from './renderCap';

export function resolveViewportPinPool(view: { cityPins: MapPin[]; mapBounds?: MapBounds | null }): MapPin[] {
  return filterProductionMapPins(filterPinsInBounds(view.cityPins, view.mapBounds));
}

export function resolveVisibleMapPins(
  view: RenderCapOptions & { mapLayer: MapLayer; cityPins: MapPin[] },
): MapPin[] {
  if (!isVenueEventPinLayer(view.mapLayer)) return [];
  return capMapPinsForRender({ ...view, pins: resolveViewportPinPool(view) });
}
