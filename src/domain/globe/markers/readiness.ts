import { atLeastZero } from '@/core/values/numbers';

import { type GlobePinState, GROWING_MARKET_EVENTS, LIVE_MARKET_EVENTS } from '../bubbles/pinState';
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

export function resolveGlobeLocationReadiness({
  eventCount = 0,
  spotCount = 0,
  isSupported = false,
}: ActivityCounts & { isSupported?: boolean }): GlobeReadiness {
  if (eventCount >= LIVE_MARKET_EVENTS) return 'live';
  if (eventCount >= GROWING_MARKET_EVENTS || spotCount >= 1) return 'growing';
  return eventCount >= 1 || isSupported ? 'coming_soon' : 'hidden';
}

export const readinessFromPinState = (state: GlobePinState) => READINESS_BY_PIN_STATE[state];
export const readinessEarnsGlobeLabel = (readiness: GlobeReadiness) =>
  readiness === 'live' || readiness === 'growing';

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
