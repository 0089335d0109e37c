/*
 * Serves a place's public events through a shared cache and fetches them from the network when the
 * cache can't answer or a refresh is forced. Requests with the same cache key share an entry even
 * if their consumers or location revisions differ, so a result carries the revision of its own
 * request. Failed and empty values aren't kept. Peeking looks at memory alone and starts no fetch.
 * A failure reaches the caller either as a loadError in the value or as an exception, and both are
 * logged.
 */
import {
  type CacheResult,
  getOrFetch,
  invalidateCache,
  readStaleMemoryCache,
} from '@/core/cache/appDataCache';
import { CACHE_TTL } from '@/core/cache/cacheKeys';
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { logPerfMetric } from '@/core/telemetry/perfMarks';
import { isEventsDiscoveryTimeoutError } from '@/domain/discovery/feed/loadStates';

import { fetchDiscoveryFoundation, type FoundationValue } from './foundationRead';
import {
  buildDiscoveryFoundationCacheKey,
  DISCOVERY_FOUNDATION_KEY_PREFIX,
  type DiscoveryFoundationScope,
} from './foundationScope';

// The shared, cached read of a place's public events.

export type DiscoveryFoundationResult = FoundationValue & Omit<CacheResult<unknown>, 'data'>;

export type DiscoveryFoundationRequest = DiscoveryFoundationScope & {
  /** Used only for metrics. */
  consumer?: 'home' | 'map' | 'pulse' | 'search' | 'prefetch';
  now?: Date;
  forceRefresh?: boolean;
  onBackgroundRefresh?: (result: DiscoveryFoundationResult) => void;
};

/**
 * An entry past its normal lifetime can still be served as stale until it is four lifetimes old.
 */
const STALE_LIMIT_MS = 4 * CACHE_TTL.events;

/**
 * Counts the unforced reads in progress for each key. It feeds the joinedInFlight metric and has
 * no say in what is fetched.
 */
const unsettledReads = new Map<string, number>();

/**
 * Keeping an empty result would show the place as empty for a whole cache lifetime, so the next
 * read asks again.
 */
const isWorthKeeping = (value: FoundationValue) => !value.loadError && value.events.length > 0;

function warn(event: string, data: Record<string, unknown>): void {
  logFeatureEvent({ feature: 'discovery_foundation', event, level: 'warn', data });
}

function describeRead(request: DiscoveryFoundationRequest, value: FoundationValue, startedAt: number) {
  return {
    cityKey: value.backendCityKey || null,
    consumer: request.consumer ?? null,
    durationMs: Date.now() - startedAt,
    loadError: value.loadError,
  };
}

/**
 * Measures the network read without changing its outcome. A value with a loadError is still a
 * normal return and gets a metric and a warning; a thrown error gets a warning and is thrown
 * again.
 */
async function fetchDiscoveryFoundationInstrumented(
  request: DiscoveryFoundationRequest,
): Promise<FoundationValue> {
  const startedAt = Date.now();
  try {
    const value = await fetchDiscoveryFoundation(request, request.now);
    const read = {
      ...describeRead(request, value, startedAt),
      timedOut: isEventsDiscoveryTimeoutError(value.loadError ?? value.debugReason),
    };
    logPerfMetric('discovery_foundation_network', {
      ...read,
      rows: value.events.length,
      sourceStatus: value.sourceStatus,
      debugReason: value.debugReason ?? null,
      forceRefresh: request.forceRefresh === true,
    });
    if (value.loadError) warn('network_failed', read);
    return value;
  } catch (thrown) {
    const error = thrown instanceof Error ? thrown.message : String(thrown);
    warn('network_threw', {
      consumer: request.consumer ?? null,
      durationMs: Date.now() - startedAt,
      error,
      timedOut: isEventsDiscoveryTimeoutError(error),
    });
    throw thrown;
  }
}

/**
 * A count of zero is deleted, so has(key) means that a read is running, and old keys don't pile
 * up. Two overlapping reads take the count through 1, 2 and 1 before the key disappears.
 */
function countUnsettledRead(key: string, change: 1 | -1): void {
  const count = (unsettledReads.get(key) ?? 0) + change;
  if (count > 0) unsettledReads.set(key, count);
  else unsettledReads.delete(key);
}

export async function getDiscoveryFoundation(
  request: DiscoveryFoundationRequest,
): Promise<DiscoveryFoundationResult> {
  const { forceRefresh = false, onBackgroundRefresh } = request;
  const key = buildDiscoveryFoundationCacheKey(request);
  const locationRevision = request.location.revision;
  const startedAt = Date.now();
  // This must be checked before the call counts itself, or every unforced read would seem to join
  // another.
  const isJoining = !forceRefresh && unsettledReads.has(key);
  if (!forceRefresh) countUnsettledRead(key, 1);

  try {
    const { data, ...origin } = await getOrFetch(key, () => fetchDiscoveryFoundationInstrumented(request), {
      ttlMs: CACHE_TTL.events,
      staleTtlMs: STALE_LIMIT_MS,
      persist: true,
      forceRefresh,
      shouldCache: isWorthKeeping,
      // Gives a refreshed value the same shape as a direct result, marked as fresh from the
      // network and tagged with the revision of the request that started the refresh.
      onBackgroundRefresh: (value) =>
        onBackgroundRefresh?.({
          ...value,
          locationRevision,
          cacheHit: false,
          stale: false,
          source: 'network',
        }),
    });
    // A read counts as joined if another was already running and its data came from the network.
    // One that was answered from the cache joined nothing.
    logPerfMetric('discovery_foundation_read', {
      ...describeRead(request, data, startedAt),
      ...origin,
      rows: data.events.length,
      joinedInFlight: isJoining && origin.source === 'network',
      forceRefresh,
    });
    return { ...data, ...origin, locationRevision };
  } finally {
    // Runs after a failure too. Otherwise the key would stay counted, and later reads would be
    // reported as joined.
    if (!forceRefresh) countUnsettledRead(key, -1);
  }
}

export function refreshDiscoveryFoundation(
  request: DiscoveryFoundationRequest,
): Promise<DiscoveryFoundationResult> {
  return getDiscoveryFoundation({ ...request, forceRefresh: true });
}

/**
 * Looks in memory twice: first within the normal lifetime, then within the stale limit. A value
 * found only by the second look is marked stale. Null means that there is nothing to show yet, and
 * the caller has to do a real read.
 */
export function peekDiscoveryFoundation(
  request: DiscoveryFoundationRequest,
): DiscoveryFoundationResult | null {
  const key = buildDiscoveryFoundationCacheKey(request);
  const fresh = readStaleMemoryCache<FoundationValue>(key, CACHE_TTL.events);
  const value = fresh ?? readStaleMemoryCache<FoundationValue>(key, STALE_LIMIT_MS);
  if (!value || !isWorthKeeping(value)) return null;
  return {
    ...value,
    locationRevision: request.location.revision,
    cacheHit: true,
    stale: !fresh,
    source: 'memory',
  };
}

export function invalidateDiscoveryFoundation(): void {
  invalidateCache(DISCOVERY_FOUNDATION_KEY_PREFIX);
}
