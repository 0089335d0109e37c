import type { DiscoveryEvent } from '@/domain/events/discoveryEvent';
import type { EventMappingStats } from '@/domain/events/mapping/mapEventRows';

/**
 * - backend: the query returned events.
 * - fallback: the preferred source failed, or the events come from curated lists.
 * - empty: the query succeeded, but nothing matched.
 * - unavailable: the result is unknown.
 */
export type DiscoverySourceStatus = 'backend' | 'fallback' | 'empty' | 'unavailable';
export type DiscoverySurface = 'events' | 'around_me' | 'world_cup_mode';
export type EventsTimeMode = 'all' | 'past' | 'now' | 'today';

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
  /** For diagnostics: how a query around a point found its events. */
  geoPlaceSource?: string;
};

const FAILURE_REASON = /query_error|exception|failed|timeout|network|unavailable/i;

/** Also true for events from curated lists, because their status is "fallback". So check for events first. */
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
