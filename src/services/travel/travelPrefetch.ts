import { captureAccount } from '@/core/session/account';
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { buildCanonicalDiscoveryLocation } from '@/domain/geography/scope/discoveryLocation';
import { resolveDiscoveryContextSnapshot } from '@/domain/geography/scope/discoverySnapshot';
import type { TravelModeState } from '@/domain/travel/travelModeState';
import {
  type DiscoveryFoundationRequest,
  getDiscoveryFoundation,
} from '@/services/discovery/discoveryFoundation';
import { buildDiscoveryFoundationCacheKey } from '@/services/discovery/foundationScope';

type TravelPrefetchPlan = { identity: string; request: DiscoveryFoundationRequest };

let runningPlan: TravelPrefetchPlan | null = null;

/** Built from the snapshot that the feed will use, so that the feed finds the result in the cache. */
export function buildTravelPrefetchPlan(
  travelMode: TravelModeState,
  userId: string | null,
): TravelPrefetchPlan | null {
  const snapshot = resolveDiscoveryContextSnapshot({ travelMode });
  const { backendCityKey, cityName, dateWindow, discoveryQueryMode: queryMode, lat, lng, bbox } = snapshot;
  if (snapshot.mode !== 'travel' || (!backendCityKey && queryMode !== 'geo')) return null;

  const request: DiscoveryFoundationRequest = {
    consumer: 'prefetch',
    location: buildCanonicalDiscoveryLocation(snapshot, 0).location,
    backendCityKey,
    cityName,
    userId,
    queryMode,
    ...dateWindow,
    ...(queryMode === 'geo' && { lat, lng, bbox }),
  };
  return { identity: buildDiscoveryFoundationCacheKey(request), request };
}

async function readDestination({ request }: TravelPrefetchPlan) {
  try {
    const { loadError, events, cacheHit } = await getDiscoveryFoundation(request);
    return {
      hasFailed: Boolean(loadError),
      data: { eventCount: events.length, mode: request.queryMode, cacheHit },
    };
  } catch (error) {
    return { hasFailed: true, data: { errorKind: error instanceof Error ? 'exception' : 'unknown' } };
  }
}

/** Loads a trip's events ahead of the feed. Never fails, and a trip that is off or over loads nothing. */
export async function prefetchTravelModeDiscovery(trip: TravelModeState): Promise<void> {
  const account = captureAccount();
  const plan = buildTravelPrefetchPlan(trip, account.userId);
  if (plan?.identity === runningPlan?.identity) return;
  runningPlan = plan;
  if (!plan) return;

  const startedAt = Date.now();
  const { hasFailed, data } = await readDestination(plan);
  if (runningPlan !== plan) return;
  runningPlan = null;
  if (!account.isCurrent()) return;

  logFeatureEvent({
    feature: 'travel-mode',
    event: hasFailed ? 'prefetch_failed' : 'prefetch_ok',
    level: hasFailed ? 'warn' : 'info',
    data: { ...data, ms: Date.now() - startedAt },
  });
}
