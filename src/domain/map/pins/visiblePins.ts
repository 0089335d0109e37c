/*
 * Selects the pins to draw for the current camera and layer. City pins are cut to the bounds and
 * outline, then to production quality, and finally to the render limit. The limit comes last so
 * that unsuitable pins don't take up places in it.
 */
import { filterPinsInBounds, isInMapOutline, type MapCameraChange } from '../mapGeometry';
import { isVenueEventPinLayer, type MapLayer } from '../mapLayers';
import type { MapPin } from './mapPin';
import { filterProductionMapPins } from './productionPins';
import { capMapPinsForRender, type RenderCapOptions } from './renderCap';

type PinView = Pick<RenderCapOptions, 'mapBounds' | 'preservePinIds'> & {
  cityPins: MapPin[];
  mapOutline?: MapCameraChange['outline'];
};

export function resolveViewportPinPool({
  cityPins,
  mapBounds,
  mapOutline,
  preservePinIds,
}: PinView): MapPin[] {
  const preserved = new Set(preservePinIds);
  const inView = filterPinsInBounds(cityPins, mapBounds).filter(
    (pin) => preserved.has(pin.id) || isInMapOutline(pin, mapOutline),
  );
  return filterProductionMapPins(inView);
}

export function resolveVisibleMapPins(view: RenderCapOptions & PinView & { mapLayer: MapLayer }): MapPin[] {
  // Other layers don't show venue or event pins, so the work below is skipped.
  if (!isVenueEventPinLayer(view.mapLayer)) return [];
  return capMapPinsForRender({ ...view, pins: resolveViewportPinPool(view) });
}
