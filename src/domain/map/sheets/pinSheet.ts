import type { LatLng } from '@/core/geo/distance';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';

import { freezeMapPinCoordinate } from '../mapCoordinates';
import { isWatchSpotMapPin, type MapPin } from '../pins/mapPin';
import { resolveMapPinSheetEvent } from '../pins/pinEvents';
import { shouldRenderMapPinAsEventSheet } from '../pins/productionPins';

type OpenPin = { id: string; coordinate: LatLng; pin: MapPin };

export type MapPinSheet =
  | (OpenPin & { type: 'watch_spot' })
  | (OpenPin & { type: 'event'; event: DiscoveryEvent });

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
