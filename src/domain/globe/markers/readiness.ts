/*
 * Translates a marker's pin state into a readiness, which decides whether it earns a name, and
 * computes the score that ranks it.
 */
import { atLeastZero } from '@/core/values/numbers';

import { type GlobePinState } from '../bubbles/pinState';
import type { ActivityCounts } from '../clusters/clusterActivity';

export type GlobeReadiness = 'live' | 'growing' | 'coming_soon' | 'hidden';

const READINESS_BY_PIN_STATE: Record<GlobePinState, GlobeReadiness> = {
  live: 'live',
  growing: 'growing',
  early: 'coming_soon',
  ambassador: 'coming_soon',
  empty: 'hidden',
};

const PRIORITY_BONUS: Partial<Record<GlobePinState, number>> = { live: 50_000, growing: 10_000 };

export const readinessFromPinState = (state: GlobePinState) => READINESS_BY_PIN_STATE[state];
export const readinessEarnsGlobeLabel = (readiness: GlobeReadiness) =>
  readiness === 'live' || readiness === 'growing';

/**
 * The bonus can be outweighed: a growing city with 20 events gets 2,000 + 10,000 = 12,000, and an
 * early one needs more than 120 events to pass it by events alone.
 */
export function globeMarkerPriorityScore(
  marker: ActivityCounts & { pulseScore?: number; pinState: GlobePinState },
): number {
  return (
    atLeastZero(marker.eventCount) * 100 +
    atLeastZero(marker.spotCount) * 2 +
    atLeastZero(marker.pulseScore) +
    (PRIORITY_BONUS[marker.pinState] ?? 0)
  );
}
