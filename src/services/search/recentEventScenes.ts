import { getSupabaseSafe } from '@/core/backend/client';
import { isMissingProcedureError } from '@/core/backend/databaseErrors';
import { isUuid } from '@/core/text/uuid';
import { MINUTE_MS } from '@/core/time/durations';
import { unique } from '@/core/values/lists';
import { parseRecentEventScenesRows, type RecentEventScenesSummary } from '@/domain/search/recentScenes';

export type RecentEventScenesReadResult =
  | { ok: true; byEventId: Map<string, RecentEventScenesSummary> }
  | { ok: false; reason: 'failed' | 'unconfigured' | 'missing_rpc' };

export const RECENT_EVENT_SCENES_MAX_IDS = 40;

const MISSING_BACK_OFF_MS = 5 * MINUTE_MS;
let isMissingUntilMs = 0;

export async function readRecentEventScenes(
  eventIds: readonly string[],
  signal?: AbortSignal,
): Promise<RecentEventScenesReadResult> {
  const client = getSupabaseSafe();
  const ids = unique(eventIds.filter(isUuid)).slice(0, RECENT_EVENT_SCENES_MAX_IDS);
  if (!client) return { ok: false, reason: 'unconfigured' };
  if (ids.length === 0) return { ok: true, byEventId: new Map() };
  if (Date.now() < isMissingUntilMs) return { ok: false, reason: 'missing_rpc' };

  const request = client.rpc('get_recent_event_scenes_v1', { p_event_ids: ids });
  const { data, error } = await (signal ? request.abortSignal(signal) : request);
  if (error && isMissingProcedureError(error)) {
    isMissingUntilMs = Date.now() + MISSING_BACK_OFF_MS;
    return { ok: false, reason: 'missing_rpc' };
  }
  const byEventId = error || signal?.aborted ? null : parseRecentEventScenesRows(data, ids);
  return byEventId ? { ok: true, byEventId } : { ok: false, reason: 'failed' };
}
