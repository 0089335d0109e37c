import type { MapPin } from '../pins/mapPin';
import type { MapViewState } from './mapViewState';

/** The sheet may show a venue whose pin on the map is an event pin. So this also compares the places of the pins. */
export function resolveSelectedPinId(
  { pinSheet, sliderEventId }: Pick<MapViewState, 'pinSheet' | 'sliderEventId'>,
  pins: readonly MapPin[],
): string | null {
  if (!pinSheet)
    return sliderEventId && (pins.find((pin) => pin.primaryEventId === sliderEventId)?.id ?? null);

  const { placeId, sameAddressGroup } = pinSheet.pin;
  const drawn =
    pins.find((pin) => pin.id === pinSheet.id) ??
    pins.find((pin) => pin.placeId === placeId) ??
    pins.find((pin) => pin.isSameAddressGroupPin && pin.sameAddressGroup === sameAddressGroup);
  return drawn?.id ?? pinSheet.id;
}
