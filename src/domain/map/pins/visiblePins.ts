import { filterPinsInBounds, isInMapOutline, type MapBounds, type MapCameraChange } from '../mapGeometry';
import { isVenueEventPinLayer, type MapLayer } from '../mapLayers';
import type { MapPin } from './mapPin';
import { filterProductionMapPins } from './productionPins';
import { capMapPinsForRender, type RenderCapOptions } from './renderCap';

type PinView = {
  cityPins: MapPin[];
  mapBounds?: MapBounds | null;
  mapOutline?: MapCameraChange['outline'];
};

export function resolveViewportPinPool({ cityPins, mapBounds, mapOutline }: PinView): MapPin[] {
  const inView = filterPinsInBounds(cityPins, mapBounds).filter((pin) => isInMapOutline(pin, mapOutline));
  return filterProductionMapPins(inView);
}

export function resolveVisibleMapPins(view: RenderCapOptions & PinView & { mapLayer: MapLayer }): MapPin[] {
  if (!isVenueEventPinLayer(view.mapLayer)) return [];
  return capMapPinsForRender({ ...view, pins: resolveViewportPinPool(view) });
}
