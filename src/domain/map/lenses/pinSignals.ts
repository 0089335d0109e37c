/*
 * Reads the signals a pin carries and picks the one that leads. Friends are read from the number
 * on the pin, the live scene from isLiveSceneMapPin and the other four from chips, so those four
 * show only after their chips have been added. The SIGNALS table ties each signal to its test, and
 * both resolve functions walk it in the same order, which keeps signal and badge in step.
 */
import { isLiveSceneMapPin, type MapPin, pinHasChip } from '../pins/mapPin';

export type MapPinSignal = 'live' | 'friends' | 'trending' | 'gathering' | 'community' | 'chill';
export type MapPinSocialBadge = 'LIVE' | 'GO' | 'HOT' | 'NOW';

export const pinHasFriendsGoing = (pin: MapPin) => (pin.friendsGoingCount ?? 0) > 0;
export const pinHasTrendingSignal = (pin: MapPin) => pinHasChip(pin, 'Trending');
export const pinHasGatheringSignal = (pin: MapPin) => pinHasChip(pin, 'Gathering');
export const pinHasCommunitySignal = (pin: MapPin) => pinHasChip(pin, 'Community');
export const pinHasChillSignal = (pin: MapPin) => pinHasChip(pin, 'Chill');

/** In order of priority: the first signal that applies sets the pin's colour and badge. */
const SIGNALS: readonly {
  signal: MapPinSignal;
  holds: (pin: MapPin) => boolean;
  badge?: MapPinSocialBadge;
}[] = [
  { signal: 'live', holds: isLiveSceneMapPin, badge: 'LIVE' },
  { signal: 'friends', holds: pinHasFriendsGoing, badge: 'GO' },
  { signal: 'trending', holds: pinHasTrendingSignal, badge: 'HOT' },
  { signal: 'gathering', holds: pinHasGatheringSignal, badge: 'NOW' },
  { signal: 'community', holds: pinHasCommunitySignal },
  { signal: 'chill', holds: pinHasChillSignal },
];

export function pinHasSocialIntent(pin: MapPin): boolean {
  return pinHasFriendsGoing(pin) || isLiveSceneMapPin(pin);
}

/**
 * Community and chill are left out: pinQualifiesAsActive takes a pin that passes here as active
 * without a score, and those two can only earn a bonus in the score.
 */
export function pinHasNarrowSocialMapActivity(pin: MapPin): boolean {
  return pinHasSocialIntent(pin) || pinHasTrendingSignal(pin) || pinHasGatheringSignal(pin);
}

export function resolveLeadingPinSignal(pin: MapPin): MapPinSignal | null {
  return SIGNALS.find(({ holds }) => holds(pin))?.signal ?? null;
}

export function resolveMapPinSocialBadge(pin: MapPin): MapPinSocialBadge | null {
  // The first signal that holds decides, even if it has no badge. Community and chill stand last,
  // so they can't hide a badge: 'Trending' with 'Community', without friends or a live scene or
  // more, gives HOT.
  return SIGNALS.find(({ holds }) => holds(pin))?.badge ?? null;
}

export const filterPinsForFriendsCategory = (pins: readonly MapPin[]) => pins.filter(pinHasFriendsGoing);
export const filterPinsForLiveCategory = (pins: readonly MapPin[]) => pins.filter(isLiveSceneMapPin);
export const filterPinsForCommunityCategory = (pins: readonly MapPin[]) => pins.filter(pinHasCommunitySignal);
export const filterPinsForChillCategory = (pins: readonly MapPin[]) => pins.filter(pinHasChillSignal);
