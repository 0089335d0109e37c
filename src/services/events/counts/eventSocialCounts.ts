import { getSupabaseSafe, isSupabaseConfigured } from '@/core/backend/client';
import { isPermissionError } from '@/core/backend/databaseErrors';
import { createFailures } from '@/core/backend/failures';
import { createBackendSuccess, type BackendResult } from '@/core/backend/result';
import { getOrFetch } from '@/core/cache/appDataCache';
import { CACHE_TTL } from '@/core/cache/cacheKeys';
import { resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import { endPerfTrace, startPerfTrace } from '@/core/telemetry/perfMarks';
import { isUuid } from '@/core/text/uuid';
import {
  EVENT_SOCIAL_COUNT_COLUMNS,
  type EventSocialCounts,
  mapEventSocialCounts,
} from '@/domain/events/social/eventSocialCounts';

export const EMPTY_EVENT_SOCIAL_COUNTS: EventSocialCounts = {
  goingCount: 0,
  companionCount: 0,
  interestedCount: 0,
  likeCount: 0,
  commentCount: 0,
  repostCount: 0,
  viewCount: null,
};

const fail = createFailures({ feature: 'events', action: 'fetchSocialCounts' });

export async function fetchEventSocialCounts(eventId: string): Promise<BackendResult<EventSocialCounts>> {
  if (!isSupabaseConfigured() || !isUuid(eventId))
    return createBackendSuccess(EMPTY_EVENT_SOCIAL_COUNTS, 'fallback');
  const client = getSupabaseSafe();
  if (!client) return fail.withCode('ENV_MISSING', 'supabase_client_missing');

  try {
    const { data, error } = await client
      .from('watch_events')
      .select(EVENT_SOCIAL_COUNT_COLUMNS)
      .eq('id', eventId)
      .maybeSingle();
    if (error) {
      const code = isPermissionError(error) ? 'RLS_DENIED' : 'SUPABASE_ERROR';
      return fail.withCode(code, error.message, { sourceStatus: 'fallback', cause: error });
    }
    if (!data) return createBackendSuccess(EMPTY_EVENT_SOCIAL_COUNTS);

    return createBackendSuccess(mapEventSocialCounts(data));
  } catch (cause) {
    return fail.withCode('NETWORK_ERROR', 'event_social_counts_failed', { sourceStatus: 'fallback', cause });
  }
}

export function buildEventSocialCountsCacheKey(
  eventId: string,
  viewerId = resolveAuthSessionUserIdFromStore(),
): string {
  return `eventSocialCounts:${eventId}:${viewerId ?? 'guest'}`;
}

async function loadThroughCache(eventId: string, forceRefresh: boolean) {
  const viewerId = resolveAuthSessionUserIdFromStore();
  const requireSameViewer = () => {
    if (resolveAuthSessionUserIdFromStore() !== viewerId)
      throw new Error('event_social_counts_viewer_changed');
  };

  let loadError: Error | undefined;
  const answer = await getOrFetch(
    buildEventSocialCountsCacheKey(eventId, viewerId),
    async () => {
      const counts = await fetchEventSocialCounts(eventId);
      requireSameViewer();
      if (counts.ok) return counts.data;
      loadError = new Error(counts.error.message);
      throw loadError;
    },
    { ttlMs: CACHE_TTL.events, staleTtlMs: 2 * CACHE_TTL.events, forceRefresh },
  );

  // If a load fails, the cache returns the old value. A forced refresh must fail instead.
  if (forceRefresh && loadError) throw loadError;
  requireSameViewer();
  return answer;
}

export async function fetchCachedEventSocialCounts(eventId: string, { forceRefresh = false } = {}) {
  const trace = startPerfTrace('event_social_counts_load', { source: 'social_counts' });
  try {
    const answer = await loadThroughCache(eventId, forceRefresh);
    endPerfTrace(trace, {
      cacheHit: answer.cacheHit,
      rows: 1,
      refresh: forceRefresh,
      fallbackUsed: answer.stale,
    });
    return answer;
  } catch (error) {
    endPerfTrace(trace, { rows: 0, refresh: forceRefresh, fallbackUsed: true, success: false });
    throw error;
  }
}
