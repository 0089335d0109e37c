import {
  EVENT_PIN_PREFIX,
  GROUP_PIN_PREFIX,
  isEventMapPin,
  isSinglePlaceMapPin,
  type MapPin,
  PLACE_PIN_PREFIX,
} from './mapPin';

export const buildStableEventPinId = (venueId: string) => `event:${venueId}`;
export const buildStablePlacePinId = (placeId: string) => `place:${placeId}`;
export const buildStableSameAddressPinId = (groupKey: string) => `same_address:${groupKey}`;

/** Accepts the older id forms too. A group pin answers to its group, not to the place that leads it. */
export function pinIdMatchesCandidate(pin: MapPin, candidateId: string): boolean {
  if (candidateId === pin.id) return true;

  const names = (prefix: RegExp, key: string | null | undefined) =>
    Boolean(key) && prefix.test(candidateId) && candidateId.replace(prefix, '') === key;
  if (names(EVENT_PIN_PREFIX, pin.placeId)) return isEventMapPin(pin);
  if (names(PLACE_PIN_PREFIX, pin.placeId)) return isSinglePlaceMapPin(pin);
  return names(GROUP_PIN_PREFIX, pin.sameAddressGroup);
}

export function findMapPinById(
  pins: readonly MapPin[],
  candidateId: string | null | undefined,
): MapPin | null {
  return candidateId ? (pins.find((pin) => pinIdMatchesCandidate(pin, candidateId)) ?? null) : null;
}
