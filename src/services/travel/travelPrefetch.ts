import { captureAccount } from '@/core/session/account';
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import { isFestivalHubInFeed } from '@/domain/festivals/homeModules';
import { buildCanonicalDiscoveryLocation } from '@/domain/geography/scope/discoveryLocation';
import { resolveDiscoveryContextSnapshot } from '@/domain/geography/scope/discoverySnapshot';
import type { TravelModeState } from '@/domain/travel/travelModeState';
import {
  type DiscoveryFoundationRequest,
  getDiscoveryFoundation,
} from '@/services/discovery/discoveryFoundation';
import { buildDiscoveryFoundationCacheKey, buildFoundationScope } from '@/services/discovery/foundationScope';
import { fetchFestivalSessionsForParent } from '@/services/festivals/festivalSchedule';

const WARMED_FESTIVAL_COUNT = 2;

type TravelPrefetchPlan = { identity: string; request: DiscoveryFoundationRequest };

let runningPlan: TravelPrefetchPlan | null = null;

/** Uses the same snapshot as the feed will, so that the feed finds the result in the cache. */
export function buildTravelPrefetchPlan(
  travelMode: TravelModeState,
  userId: string | null,
): TravelPrefetchPlan | null {
  const snapshot = resolveDiscoveryContextSnapshot({ travelMode });
  const { mode, backendCityKey, discoveryQueryMode } = snapshot;
  if (mode !== 'travel' || (!backendCityKey && discoveryQueryMode !== 'geo')) return null;

  const { location } = buildCanonicalDiscoveryLocation(snapshot, 0);
  const request: DiscoveryFoundationRequest = {
    ...buildFoundationScope({ ...snapshot, location }, userId),
    consumer: 'prefetch',
  };
  return { identity: buildDiscoveryFoundationCacheKey(request), request };
}

/** Caches the programmes, because a festival ground may have no signal. */
function warmFestivalProgrammes(hubs: readonly DiscoveryEvent[], userId: string | null): void {
  for (const hub of hubs.slice(0, WARMED_FESTIVAL_COUNT))
    void fetchFestivalSessionsForParent({ parentEventId: hub.backendEventId ?? hub.id, userId });
}

async function readDestination({ request }: TravelPrefetchPlan) {
  try {
    const { loadError, events, cacheHit } = await getDiscoveryFoundation(request);
    const hubs = loadError ? [] : events.filter(isFestivalHubInFeed);
    return {
      hubs,
      hasFailed: Boolean(loadError),
      data: { eventCount: events.length, hubCount: hubs.length, mode: request.queryMode, cacheHit },
    };
  } catch (error) {
    return {
      hubs: [],
      hasFailed: true,
      data: { errorKind: error instanceof Error ? 'exception' : 'unknown' },
    };
  }
}

/** The request in progress still finishes and fills the cache, but its result is otherwise ignored. */
export function cancelTravelModePrefetch(): void {
  runningPlan = null;
}

export async function prefetchTravelModeDiscovery(trip: TravelModeState): Promise<void> {
  const account = captureAccount();
  const plan = buildTravelPrefetchPlan(trip, account.userId);
  if (!plan || plan.identity === runningPlan?.identity) return;
  runningPlan = plan;

  const startedAt = Date.now();
  const { hubs, hasFailed, data } = await readDestination(plan);
  if (runningPlan !== plan) return;
  runningPlan = null;
  if (!account.isCurrent()) return;

  warmFestivalProgrammes(hubs, account.userId);
  logFeatureEvent({
    feature: 'travel-mode',
    event: hasFailed ? 'prefetch_failed' : 'prefetch_ok',
    level: hasFailed ? 'warn' : 'info',
    data: { ...data, ms: Date.now() - startedAt },
  });
}
