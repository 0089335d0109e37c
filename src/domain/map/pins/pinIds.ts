/*
 * Builds pin ids in their current and older forms, and finds the pin that a given id refers to.
 * The matcher rebuilds each form from the pin's own keys and compares the results, so no id is
 * ever parsed.
 */
import { isEventMapPin, isSinglePlaceMapPin, type MapPin } from './mapPin';

export const buildStableEventPinId = (venueId: string) => `event:${venueId}`;
export const buildStablePlacePinId = (placeId: string) => `place:${placeId}`;
export const buildStableSameAddressPinId = (groupKey: string) => `same_address:${groupKey}`;

export const buildLegacyEventPinId = (venueId: string) => `venue_${venueId}`;
export const buildLegacyPlacePinId = (placeId: string) => `spot_${placeId}`;
export const buildLegacySameAddressPinId = (groupKey: string) => `same_address_${groupKey}`;

/** Also accepts the older id forms. A group pin matches the id of its group, not of its main place. */
export function pinIdMatchesCandidate(pin: MapPin, candidateId: string): boolean {
  if (candidateId === pin.id) return true;

  // An empty or missing key matches nothing, so a pin without a group can't match a bare
  // `same_address:`.
  const names = (key: string | null | undefined, ...forms: ((key: string) => string)[]) =>
    !!key && forms.some((buildId) => buildId(key) === candidateId);
  // Once a form fits the place, the kind of pin decides and later forms aren't tried. With
  // `placeId` "p1", the candidate "spot_p1" fits the place form, but a pin that isn't a single
  // place still gives false.
  if (names(pin.placeId, buildStableEventPinId, buildLegacyEventPinId)) return isEventMapPin(pin);
  if (names(pin.placeId, buildStablePlacePinId, buildLegacyPlacePinId)) return isSinglePlaceMapPin(pin);
  return names(pin.sameAddressGroup, buildStableSameAddressPinId, buildLegacySameAddressPinId);
}

export function findMapPinById(
  pins: readonly MapPin[],
  candidateId: string | null | undefined,
): MapPin | null {
  // If several pins match, the first in the list wins.
  return candidateId ? (pins.find((pin) => pinIdMatchesCandidate(pin, candidateId)) ?? null) : null;
}
