/*
 * Adds signal chips to pins and keeps stronger signals in front. The friends step has to run
 * before gathering, which skips pins with friends, and gathering before chill, which skips
 * gathering pins. The steps all add their chip through withChip, the one place where chips are
 * ordered and cut to the limit.
 */
import { type MapPin, MAX_PIN_CHIPS, pinHasChip, type PinSignalChip } from '../pins/mapPin';
import { pinHasFriendsGoing, pinHasGatheringSignal } from './pinSignals';

// Return the same object for a pin without changes, so that memoised markers don't render again.

const GATHERING_MIN_HERE_NOW = 3;

/** For each chip, the groups of chips that are placed before it. */
const CHIPS_AHEAD = {
  Trending: [['Friends', 'Live now']],
  Community: [['Friends', 'Live now'], ['Trending']],
  Chill: [['Friends', 'Live now'], ['Trending'], ['Community']],
};

function withChip(pin: MapPin, chip: PinSignalChip, groupsAhead: readonly string[][] = []): MapPin {
  if (pinHasChip(pin, chip)) return pin;
  // Only chips the pin already has can go ahead, group by group: 'Community' added to ['Jazz',
  // 'Trending', 'Live now'] gives ['Live now', 'Trending', 'Community', 'Jazz'].
  const ahead = groupsAhead.flatMap((group) => pin.chipTags.filter((tag) => group.includes(tag)));
  const behind = pin.chipTags.filter((tag) => !ahead.includes(tag));
  // The cut takes tags from the end, so a new signal can push out a plain tag.
  return { ...pin, chipTags: [...ahead, chip, ...behind].slice(0, MAX_PIN_CHIPS) };
}

function enrichPlaces(
  pins: MapPin[],
  placeIds: ReadonlySet<string>,
  chip: keyof typeof CHIPS_AHEAD,
): MapPin[] {
  if (placeIds.size === 0) return pins;
  return pins.map((pin) => {
    const isTooBusy = chip === 'Chill' && pinHasGatheringSignal(pin);
    return placeIds.has(pin.placeId) && !isTooBusy ? withChip(pin, chip, CHIPS_AHEAD[chip]) : pin;
  });
}

export function enrichMapPinsWithFriendsGoing(
  pins: MapPin[],
  countsByPlaceId: ReadonlyMap<string, number>,
): MapPin[] {
  if (countsByPlaceId.size === 0) return pins;
  return pins.map((pin) => {
    // A pin missing from the map counts as 0, which also clears an older number; negative counts
    // are raised to 0.
    const count = Math.max(0, countsByPlaceId.get(pin.placeId) ?? 0);
    const counted = count === (pin.friendsGoingCount ?? 0) ? pin : { ...pin, friendsGoingCount: count };
    return count > 0 ? withChip(counted, 'Friends') : counted;
  });
}

export function enrichMapPinsWithGatheringSignal(pins: MapPin[]): MapPin[] {
  return pins.map((pin) => {
    const hasLouderSignal = pinHasChip(pin, 'Live now') || pinHasFriendsGoing(pin);
    return (pin.hereNowCount ?? 0) >= GATHERING_MIN_HERE_NOW && !hasLouderSignal
      ? withChip(pin, 'Gathering')
      : pin;
  });
}

export function enrichMapPinsWithTrendingSignal(pins: MapPin[], placeIds: ReadonlySet<string>): MapPin[] {
  return enrichPlaces(pins, placeIds, 'Trending');
}

export function enrichMapPinsWithCommunitySignal(pins: MapPin[], placeIds: ReadonlySet<string>): MapPin[] {
  return enrichPlaces(pins, placeIds, 'Community');
}

export function enrichMapPinsWithChillSignal(pins: MapPin[], placeIds: ReadonlySet<string>): MapPin[] {
  return enrichPlaces(pins, placeIds, 'Chill');
}
