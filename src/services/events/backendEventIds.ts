import { getSupabaseSafe, type BackendClient } from '@/core/backend/client';
import { createFailures } from '@/core/backend/failures';
import { createBackendSuccess, type BackendResult } from '@/core/backend/result';
import { logRsvpDev } from '@/core/telemetry/rsvpLog';
import { isUuid } from '@/core/text/uuid';
import { MINUTE_MS, SECOND_MS } from '@/core/time/durations';
import { unique } from '@/core/values/lists';

const CLIENT_ID_PREFIXES = ['wc_zone_', 'wc_watch_', 'disc_', 'home_', 'pulse_'];
const LOOKUP_COLUMNS = ['external_event_id', 'source_event_id'] as const;
const FOUND_TTL_MS = 10 * MINUTE_MS;
const MISSING_TTL_MS = 30 * SECOND_MS;

const fail = createFailures({ feature: 'events', action: 'resolveEventId' });
const resolved = new Map<string, { backendId: string | null; expiresAt: number }>();

export function buildWatchEventLookupKeys(clientEventId: string): string[] {
  const id = clientEventId.trim();
  const stripped = CLIENT_ID_PREFIXES.filter((prefix) => id.startsWith(prefix)).map(({ length }) =>
    id.slice(length),
  );
  return unique([id, ...stripped]).filter(Boolean);
}

/** Throws if a query fails, because it is then unknown whether the event exists. */
async function lookUp(client: BackendClient, clientEventId: string): Promise<string | null> {
  for (const key of buildWatchEventLookupKeys(clientEventId)) {
    for (const column of LOOKUP_COLUMNS) {
      const { data } = await client
        .from('watch_events')
        .select('id')
        .eq('review_status', 'approved')
        .in('visibility', ['public', 'event_only'])
        .eq(column, key)
        .order('duplicate_of_event_id', { nullsFirst: true })
        .limit(1)
        .maybeSingle()
        .throwOnError();
      if (data && isUuid(data.id)) return data.id;
    }
  }
  return null;
}

function answer(
  eventId: string,
  backendEventId: string | null,
  source: 'uuid' | 'cache' | 'watch_events_lookup',
): BackendResult<string | null> {
  logRsvpDev({
    eventId,
    backendEventId,
    resolved: backendEventId !== null,
    source,
    fallbackReason: backendEventId ? undefined : 'no_backend_event',
  });
  return createBackendSuccess(backendEventId);
}

export async function resolveBackendWatchEventId(
  clientEventId: string,
): Promise<BackendResult<string | null>> {
  const id = clientEventId.trim();
  if (!id) return createBackendSuccess(null);
  if (isUuid(id)) return answer(id, id, 'uuid');

  const known = resolved.get(id);
  if (known && Date.now() <= known.expiresAt) return answer(id, known.backendId, 'cache');
  resolved.delete(id);

  const client = getSupabaseSafe();
  if (!client) return fail.withCode('ENV_MISSING', 'supabase_not_configured');
  try {
    const backendId = await lookUp(client, id);
    resolved.set(id, { backendId, expiresAt: Date.now() + (backendId ? FOUND_TTL_MS : MISSING_TTL_MS) });
    return answer(id, backendId, 'watch_events_lookup');
  } catch (cause) {
    return fail.withCode('NETWORK_ERROR', 'watch_event_resolve_failed', { sourceStatus: 'fallback', cause });
  }
}

export function invalidateBackendWatchEventIdCache(eventId?: string): void {
  const id = eventId?.trim();
  for (const [clientId, { backendId }] of resolved) {
    if (!id || clientId === id || backendId === id) resolved.delete(clientId);
  }
}

export function clearBackendWatchEventIdCache(): void {
  resolved.clear();
}
