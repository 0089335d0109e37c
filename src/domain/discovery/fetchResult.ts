import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { EventMappingStats } from '@/domain/events/mapping/mapEventRows';

/**
 * - backend: the read gave events.
 * - fallback: the preferred source failed, or curated lists stand in for an empty city.
 * - empty: the read ran and nothing matched.
 * - unavailable: nothing can be said.
 */
export type DiscoverySourceStatus = 'backend' | 'fallback' | 'empty' | 'unavailable';
export type DiscoverySurface = 'events' | 'around_me' | 'world_cup_mode';
export type EventsTimeMode = 'all' | 'past' | 'now' | 'today';

/** How many rows survived each stage of a read. */
export type DiscoverySyncStats = {
  queryLimit: number;
  rawDbRows: number;
  afterPublicFilter: number;
  afterSurfaceFilter: number;
  mappedWithCoordinates: number;
  mappingRejections?: EventMappingStats['rejections'];
};

export type DiscoveryFetchResult = {
  events: DiscoveryEvent[];
  sourceStatus: DiscoverySourceStatus;
  debugReason?: string;
  sync?: DiscoverySyncStats;
  /** For a box read, what located its events. */
  geoPlaceSource?: string;
};

const FAILURE_REASON = /query_error|exception|failed|timeout|network|unavailable/i;

/** Tells a failed read from an empty city. Curated events also come as "fallback", so test for events first. */
export function isDiscoveryFetchError(sourceStatus?: string | null, debugReason?: string | null): boolean {
  if (sourceStatus === 'unavailable' || sourceStatus === 'fallback') return true;
  return sourceStatus === 'empty' && FAILURE_REASON.test(debugReason ?? '');
}

export function withoutEvents(
  sourceStatus: DiscoverySourceStatus,
  debugReason?: string,
): DiscoveryFetchResult {
  return { events: [], sourceStatus, debugReason };
}

export const notConfigured = () => withoutEvents('unavailable', 'supabase_not_configured');

export function failedQuery(error: { code?: string; message?: string }): DiscoveryFetchResult {
  return withoutEvents('fallback', `${error.code || 'query_error'}:${error.message ?? ''}`);
}
