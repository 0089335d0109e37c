import type { LatLng } from '@/core/geo/distance';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import { freezeMapPinCoordinate } from '../mapCoordinates';
import { isWatchSpotMapPin, type MapPin } from '../pins/mapPin';
import { resolveMapPinSheetEvent } from '../pins/pinEvents';
import { shouldRenderMapPinAsEventSheet } from '../pins/productionPins';

type OpenPin = { id: string; coordinate: LatLng; pin: MapPin };

/** The sheet that opens when the member taps a pin. */
export type MapPinSheet =
  | (OpenPin & { type: 'watch_spot' })
  | (OpenPin & { type: 'event'; event: DiscoveryEvent });

/** Searches the lists in order for the pin's event. If no event is suitable, the sheet shows the place. */
export function buildMapPinSheet(
  pin: MapPin,
  eventLists: readonly (readonly DiscoveryEvent[])[],
): MapPinSheet {
  const open = { id: pin.id, coordinate: freezeMapPinCoordinate(pin), pin };
  const event = isWatchSpotMapPin(pin)
    ? null
    : resolveMapPinSheetEvent(pin, eventLists, { allowSyntheticStub: true });
  return event && shouldRenderMapPinAsEventSheet(event)
    ? { ...open, type: 'event', event }
    : { ...open, type: 'watch_spot' };
}
