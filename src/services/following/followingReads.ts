/*
 * Puts a cache in front of the three reads of the Following screen: events, activity and story
 * clips. Each loader builds a key from the same scope, runs its fetch through readThroughCache and
 * returns the data. An ordinary read can fall back to a cached value, while a forced refresh
 * either brings new data or rejects. The events loader also reports its timing and row counts to
 * telemetry.
 */
import { type CacheOptions, getOrFetch } from '@/core/cache/appDataCache';
import { CACHE_TTL } from '@/core/cache/cacheKeys';
import { logDataSync } from '@/core/telemetry/dataSyncLog';
import { endPerfTrace, startPerfTrace } from '@/core/telemetry/perfMarks';
import { logSurfaceHealth } from '@/core/telemetry/surfaceHealth';
import { DISCOVERY_FOLLOWING_ACTIVITY_LIMIT } from '@/domain/discovery/discoveryLimits';
import type { DiscoveryFetchResult } from '@/domain/discovery/fetchResult';
import { buildFollowingDiscoveryCacheScope, listFollowedKeys } from '@/domain/following/interestSubjects';
import type { StoryClipRow } from '@/domain/pulse/pools/storyClipRow';
import type { FollowSubject } from '@/domain/social/followItem';
import { fetchFollowingStoryClipRows } from '@/services/pulse/content/storyClipRows';

import { fetchFollowingPulseActivity, type FollowingActivityResult } from './followingActivity';
import { fetchFollowingDiscoveryWithFallback } from './followingDiscovery';

/**
 * Says whose follows are read, and for which city and dates. The events key includes the dates,
 * but the activity and story reads don't use them.
 */
export interface FollowingScope {
  viewerUserId: string;
  cityKey: string;
  cityName: string;
  isTravel: boolean;
  startDate?: string | null;
  endDate?: string | null;
  followedSubjects: readonly FollowSubject[];
}

/**
 * Callers can choose just these two options. The lifetime, persistence and caching condition are
 * set by each loader, after the caller's options are spread.
 */
export type ReadOptions<Data> = Pick<CacheOptions<Data>, 'forceRefresh' | 'onBackgroundRefresh'>;

/** If a fetch fails, returns the cached value. A forced refresh fails instead. */
async function readThroughCache<Data>(key: string, fetch: () => Promise<Data>, options: CacheOptions<Data>) {
  const result = await getOrFetch(key, fetch, options);
  // A forced refresh that still reports a cache hit got the old value because its fetch failed.
  if (options.forceRefresh && result.cacheHit) throw new Error('following_refresh_failed');
  return result;
}

/**
 * Joins the parts with colons, for example "following:activity:miami:local:", then the follows,
 * then ":20:0" for limit 20 and token 0. A missing date becomes an empty part, so null and
 * undefined give the same key. A different refresh token gives a new key, and therefore a new
 * fetch.
 */
function cacheKeyOf(read: string, scope: FollowingScope, ...rest: unknown[]): string {
  const follows = buildFollowingDiscoveryCacheScope(scope.viewerUserId, scope.followedSubjects);
  return ['following', read, scope.cityKey, scope.isTravel ? 'travel' : 'local', follows, ...rest].join(':');
}

export async function loadFollowingEvents(scope: FollowingScope, options: ReadOptions<DiscoveryFetchResult>) {
  const { cityKey } = scope;
  const trace = startPerfTrace('following_load', { screen: 'Following', cityKey });
  const health = { surface: 'following', cityKey, auth: 'authenticated' };

  try {
    const { data, cacheHit, source } = await readThroughCache(
      cacheKeyOf('events', scope, scope.startDate, scope.endDate),
      () => fetchFollowingDiscoveryWithFallback(scope),
      { ...options, ttlMs: CACHE_TTL.followingSuggestions, persist: true },
    );
    const { events, sourceStatus, sync } = data;
    // A result without sync figures is logged with the number of its events as the row count.
    const dbRows = sync?.rawDbRows ?? events.length;
    const mapped = sync?.mappedWithCoordinates;
    logDataSync({
      feature: 'following',
      dbRows,
      renderedItems: events.length,
      source: 'watch_events',
      extra: { cityKey, sourceStatus, queryLimit: sync?.queryLimit, mappedWithCoordinates: mapped, cacheHit },
    });
    logSurfaceHealth({
      ...health,
      cache: cacheHit ? 'hit' : 'miss',
      dbRows,
      mapped,
      visible: events.length,
      sourceStatus,
    });
    endPerfTrace(trace, { rows: events.length, cacheHit, source });
    return data;
  } catch (error) {
    // The trace is ended on this path too, and the error is passed on after logging, so the caller
    // still sees the rejection.
    endPerfTrace(trace, { rows: 0, cacheHit: false, source: 'error' });
    logSurfaceHealth({
      ...health,
      visible: 0,
      sourceStatus: 'error',
      error: 'following_discovery_fetch_failed',
    });
    throw error;
  }
}

export async function loadFollowingActivity(
  scope: FollowingScope,
  { refreshToken, limit = DISCOVERY_FOLLOWING_ACTIVITY_LIMIT }: { refreshToken: number; limit?: number },
  options: ReadOptions<FollowingActivityResult>,
) {
  const { followedSubjects: follows, viewerUserId, cityKey, cityName, isTravel } = scope;
  // The travel city is set only while travelling. It then takes the place of the city name when
  // RSVP lines are compared with the city.
  const travelCity = isTravel ? cityName : undefined;
  const { data } = await readThroughCache(
    cacheKeyOf('activity', scope, limit, refreshToken),
    async () => {
      const result = await fetchFollowingPulseActivity({
        follows,
        viewerUserId,
        cityKey,
        cityName,
        travelCity,
        limit,
      });
      // Reject, so that the activity on screen stays.
      if (result.queryFailed && result.items.length === 0) throw new Error('following_activity_query_failed');
      return result;
    },
    { ...options, ttlMs: CACHE_TTL.followingActivity, shouldCache: ({ queryFailed }) => !queryFailed },
  );
  return data;
}

export async function loadFollowingStoryRows(
  scope: FollowingScope,
  { refreshToken, limit }: { refreshToken: number; limit: number },
  options: ReadOptions<StoryClipRow[]>,
) {
  // Stories come from people, so followed venues, organizers and other subjects are left out.
  const followedUserIds = listFollowedKeys(scope.followedSubjects, 'user');
  const { data } = await readThroughCache(
    cacheKeyOf('stories', scope, limit, refreshToken),
    () => fetchFollowingStoryClipRows({ limit, viewerUserId: scope.viewerUserId, followedUserIds }),
    { ...options, ttlMs: CACHE_TTL.followingActivity },
  );
  return data;
}
