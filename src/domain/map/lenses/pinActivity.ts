/*
 * Scores how busy a pin is and decides from that whether it counts as active.
 * computeMapEntityActivityBreakdown measures raw amounts, multiplies each by its weight, may add a
 * bonus for quiet scenes, and then scales the sum by how close the start is. pinQualifiesAsActive
 * accepts a social signal outright and asks for the score only without one.
 */
import { currentTime } from '@/core/time/clock';
import { sumBy } from '@/core/values/lists';
import { clamp, roundTo } from '@/core/values/numbers';
import { startsInMinutes } from '@/domain/events/time/liveWindows';

import { isLiveSceneMapPin, type MapPin } from '../pins/mapPin';
import {
  pinHasChillSignal,
  pinHasCommunitySignal,
  pinHasGatheringSignal,
  pinHasNarrowSocialMapActivity,
  pinHasTrendingSignal,
} from './pinSignals';

const ACTIVITY_WEIGHTS = {
  happeningNow: 30,
  startsSoon: 15,
  attendees: 0.8,
  hereNow: 6,
  friends: 6,
  live: 40,
  trending: 18,
  gathering: 20,
  venueEvents: 2,
};
type ActivityPart = keyof typeof ACTIVITY_WEIGHTS;

export type MapEntityActivityBreakdown = Record<ActivityPart | 'decay' | 'total', number>;

/** An event reaches this score if it starts within the hour or has just begun. A full event next week doesn't. */
const ACTIVE_THRESHOLD = 15;
const QUIET_SCENE_BONUS = 12;
const UNDATED_DECAY = 0.85;

type DecaySteps = { steps: [upToMinutes: number, factor: number][]; beyond: number };
const DECAY_BEFORE_START: DecaySteps = {
  steps: [
    [60, 1],
    [120, 0.85],
    [360, 0.55],
  ],
  beyond: 0.25,
};
const DECAY_AFTER_START: DecaySteps = {
  steps: [
    [15, 1],
    [30, 0.85],
    [60, 0.65],
    [120, 0.4],
  ],
  beyond: 0.15,
};

export function pinStartedWithin(pin: MapPin, minutes: number, now: number): boolean {
  const toStart = startsInMinutes(pin.startsAt, now);
  // Zero minutes counts as started, and both ends of the window are included. A null start never
  // passes.
  return toStart !== null && toStart <= 0 && toStart >= -minutes;
}

export function activityFreshnessDecay(startsAt: MapPin['startsAt'], now = currentTime()): number {
  const toStart = startsInMinutes(startsAt, now);
  if (toStart === null) return UNDATED_DECAY;
  const { steps, beyond } = toStart > 0 ? DECAY_BEFORE_START : DECAY_AFTER_START;
  // Steps must stay in ascending order, because find takes the first limit that fits. Limits are
  // inclusive: 60 minutes before the start gives 1, 61 gives 0.85 and 361 gives 0.25.
  return steps.find(([upToMinutes]) => Math.abs(toStart) <= upToMinutes)?.[1] ?? beyond;
}

export function computeMapEntityActivityBreakdown(
  pin: MapPin,
  now = currentTime(),
): MapEntityActivityBreakdown {
  const toStart = startsInMinutes(pin.startsAt, now);
  // These are amounts, not points. The caps hold attendance to 24 points and venue events to 16
  // once weighted.
  const parts: Record<ActivityPart, number> = {
    happeningNow: Number(pinStartedWithin(pin, 180, now)),
    startsSoon: Number(toStart !== null && toStart > 0 && toStart <= 60),
    attendees: clamp(pin.goingCount, 0, 30),
    hereNow: Math.max(0, pin.hereNowCount ?? 0),
    friends: Math.max(0, pin.friendsGoingCount ?? 0),
    live: Number(isLiveSceneMapPin(pin)),
    trending: Number(pinHasTrendingSignal(pin)),
    gathering: Number(pinHasGatheringSignal(pin)),
    venueEvents: clamp(pin.venueEventCount, 0, 8),
  };
  const weights: Record<string, number> = ACTIVITY_WEIGHTS;
  const points = sumBy(Object.entries(parts), ([part, value]) => value * (weights[part] ?? 0));

  // The bonus needs some sign of life: a 'Chill' pin that starts in 30 minutes gets 12 on top of
  // its 15 for starting soon, while the chip alone earns nothing.
  const isStirring = parts.happeningNow + parts.startsSoon + parts.hereNow + parts.friends > 0;
  const bonus = isStirring && (pinHasCommunitySignal(pin) || pinHasChillSignal(pin)) ? QUIET_SCENE_BONUS : 0;
  const decay = activityFreshnessDecay(pin.startsAt, now);
  return { ...parts, decay, total: roundTo((points + bonus) * decay, 1) };
}

export function pinQualifiesAsActive(pin: MapPin, now = currentTime()): boolean {
  // An undated pin with 30 people going reaches 24 × 0.85 = 20.4 from attendance alone and
  // qualifies.
  return (
    pinHasNarrowSocialMapActivity(pin) ||
    computeMapEntityActivityBreakdown(pin, now).total >= ACTIVE_THRESHOLD
  );
}

export function filterPinsForActiveCategory(pins: readonly MapPin[], now = currentTime()): MapPin[] {
  return pins.filter((pin) => pinQualifiesAsActive(pin, now));
}
