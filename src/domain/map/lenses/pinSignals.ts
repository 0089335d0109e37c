import { sumBy } from '@/core/values/lists';

import { isLiveSceneMapPin, type MapPin, pinHasChip } from '../pins/mapPin';

export type MapPinSignal = 'live' | 'friends' | 'trending' | 'gathering' | 'community' | 'chill';
export type MapPinSocialBadge = 'LIVE' | 'GO' | 'HOT' | 'NOW';

export const pinHasFriendsGoing = (pin: MapPin) => (pin.friendsGoingCount ?? 0) > 0;
export const pinHasTrendingSignal = (pin: MapPin) => pinHasChip(pin, 'Trending');
export const pinHasGatheringSignal = (pin: MapPin) => pinHasChip(pin, 'Gathering');
export const pinHasCommunitySignal = (pin: MapPin) => pinHasChip(pin, 'Community');
export const pinHasChillSignal = (pin: MapPin) => pinHasChip(pin, 'Chill');

/** In the order in which they claim a pin's colour and badge. */
const SIGNALS: readonly {
  signal: MapPinSignal;
  holds: (pin: MapPin) => boolean;
  rank: number;
  badge?: MapPinSocialBadge;
}[] = [
  { signal: 'live', holds: isLiveSceneMapPin, rank: 500, badge: 'LIVE' },
  { signal: 'friends', holds: pinHasFriendsGoing, rank: 1000, badge: 'GO' },
  { signal: 'trending', holds: pinHasTrendingSignal, rank: 220, badge: 'HOT' },
  { signal: 'gathering', holds: pinHasGatheringSignal, rank: 200, badge: 'NOW' },
  { signal: 'community', holds: pinHasCommunitySignal, rank: 90 },
  { signal: 'chill', holds: pinHasChillSignal, rank: 70 },
];

export function pinHasSocialIntent(pin: MapPin): boolean {
  return pinHasFriendsGoing(pin) || isLiveSceneMapPin(pin);
}

export function pinHasNarrowSocialMapActivity(pin: MapPin): boolean {
  return pinHasSocialIntent(pin) || pinHasTrendingSignal(pin) || pinHasGatheringSignal(pin);
}

export function resolveLeadingPinSignal(pin: MapPin): MapPinSignal | null {
  return SIGNALS.find(({ holds }) => holds(pin))?.signal ?? null;
}

export function resolveMapPinSocialBadge(pin: MapPin): MapPinSocialBadge | null {
  return SIGNALS.find(({ holds }) => holds(pin))?.badge ?? null;
}

function rankSocialIntent(pin: MapPin): number {
  return (
    sumBy(SIGNALS, ({ holds, rank }) => (holds(pin) ? rank : 0)) +
    40 * (pin.friendsGoingCount ?? 0) +
    Math.min(80, 8 * (pin.hereNowCount ?? 0)) +
    Math.min(40, 0.05 * pin.goingCount)
  );
}

export function sortPinsBySocialIntent(pins: readonly MapPin[]): MapPin[] {
  return pins
    .map((pin) => ({ pin, rank: rankSocialIntent(pin) }))
    .sort((a, b) => b.rank - a.rank || b.pin.goingCount - a.pin.goingCount)
    .map(({ pin }) => pin);
}

export const filterPinsForFriendsCategory = (pins: readonly MapPin[]) => pins.filter(pinHasFriendsGoing);
export const filterPinsForLiveCategory = (pins: readonly MapPin[]) => pins.filter(isLiveSceneMapPin);
export const filterPinsForCommunityCategory = (pins: readonly MapPin[]) => pins.filter(pinHasCommunitySignal);
export const filterPinsForChillCategory = (pins: readonly MapPin[]) => pins.filter(pinHasChillSignal);
