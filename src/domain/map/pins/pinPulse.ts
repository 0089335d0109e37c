/*
 * Turns a pin's attendance and activity into the look of its pulse. The score is computed first,
 * and null means that the pin rests. Any other score, even 0, becomes a heat from 0 to 1 that
 * drives duration, scale, glow and opacity together.
 */
import { clamp } from '@/core/values/numbers';
import { readNumber } from '@/core/values/read';
import { readEventCount } from '@/domain/events/trust/trustedCounts';

import {
  isSinglePlaceMapPin,
  isWatchSpotMapPin,
  type MapPin,
  type MapPinPulseVisual,
  pinHasChip,
} from './mapPin';

const FULL_HEAT_SCORE = 140;
const EXTRA_RING_SCORES = [26, 51];

function scorePulse(pin: MapPin): number | null {
  const hereNow = readEventCount(pin.hereNowCount);
  const friends = readEventCount(pin.friendsGoingCount);
  const going = readEventCount(pin.goingCount);
  const maybe = readEventCount(pin.maybeCount);
  const events = readEventCount(pin.venueEventCount);

  // A "Live now" chip is enough even when all counts are zero. The score can then be 0, which is
  // why the caller compares with null instead of testing for a falsy value.
  const hasCrowd = pinHasChip(pin, 'Live now') || hereNow > 0 || friends > 0 || going >= 5 || maybe >= 12;
  // A few guests are enough if there is an event or the pin isn't a watch spot. A watch spot with
  // 3 going and no events or other signals rests.
  const hasGuests = going > 0 && (events > 0 || !isWatchSpotMapPin(pin));
  if (!hasCrowd && !hasGuests) return null;

  const attendance = 4 * hereNow + 0.6 * going + 0.25 * maybe + 6 * events;
  // The activity score competes with attendance instead of adding to it, while friends and
  // "Trending" come on top. One friend adds 40.
  return (
    Math.max(attendance, readNumber(pin.activityScore) ?? 0) +
    (friends > 0 ? 28 + 12 * friends : 0) +
    (pinHasChip(pin, 'Trending') ? 18 : 0)
  );
}

export function computeMapPinPulseLevel(pin: MapPin): MapPinPulseVisual {
  const score = scorePulse(pin);
  if (score === null) {
    const coreScale = isSinglePlaceMapPin(pin) ? 0.72 : 0.78;
    return { heat: 0, ringCount: 1, pulseDurationMs: 0, coreScale, glowStrength: 0.12, ringOpacity: 0 };
  }

  // With 10 here, 20 going and no other signals, the score is 40 + 12 = 52. Heat is then about
  // 0.37, the pulse takes 1891 ms, and both thresholds are passed, giving 3 rings.
  const heat = clamp(score / FULL_HEAT_SCORE, 0, 1);
  return {
    heat,
    ringCount: 1 + EXTRA_RING_SCORES.filter((threshold) => score >= threshold).length,
    pulseDurationMs: Math.round(2300 - 1100 * heat),
    coreScale: 0.72 + 0.48 * heat,
    glowStrength: 0.32 + 0.68 * heat,
    ringOpacity: 0.38 + 0.52 * heat,
  };
}
