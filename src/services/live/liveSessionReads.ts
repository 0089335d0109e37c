import { startLoadingWatchdog } from '@/core/async/loadingWatchdog';
import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import { createFailures } from '@/core/backend/failures';
import { quoteFilterList } from '@/core/backend/filters';
import { beginMemberRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { trimToNull } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';
import { currentTime } from '@/core/time/clock';
import { toIso } from '@/core/time/instants';
import { uniqueBy } from '@/core/values/lists';
import { readStringList } from '@/core/values/read';
import { LIVE_HEARTBEAT_FRESH_MS, LIVE_SESSION_HEARTBEAT_GRACE_MS } from '@/domain/events/time/liveWindows';
import {
  isBroadcasting,
  isGoLiveAvailable,
  mapLiveSessionRow,
  type PulseLiveSession,
} from '@/domain/live/liveSession';
import { type LiveClipPreview, mapClipPreviewRow } from '@/domain/live/liveSessionTile';
import { resolveUserActiveLiveSession, type UserActiveLiveSession } from '@/domain/live/staleSessions';
import { readNewestOfMany } from '@/services/social/newestOfMany';

export type ActiveLiveSessionsQuery = {
  cityKey?: string;
  /** Overrides `cityKey`, even if the list is empty. */
  cityKeys?: readonly string[];
  eventId?: string;
  placeId?: string;
  matchId?: string;
  teamId?: string;
  countryCode?: string;
  limit?: number;
};

type SessionList = BackendResult<{ sessions: PulseLiveSession[] }>;

const fail = createFailures({ feature: 'pulse_live', action: 'read' });
const FALLBACK = { sourceStatus: 'fallback' } as const;

function selectActiveSessions(
  client: BackendClient,
  scope: ActiveLiveSessionsQuery,
  limit: number,
  busyHosts: readonly string[],
) {
  const freshSince = toIso(currentTime() - LIVE_HEARTBEAT_FRESH_MS);
  const graceSince = toIso(currentTime() - LIVE_SESSION_HEARTBEAT_GRACE_MS);
  const links = Object.entries({
    event_id: scope.eventId,
    place_id: scope.placeId,
    match_id: scope.matchId,
    team_id: trimToNull(scope.teamId),
    country_code: trimToNull(scope.countryCode),
  }).filter(([, value]) => value);
  const cityKeys = readStringList(scope.cityKeys ?? [scope.cityKey]);

  const query = client
    .from('pulse_live_sessions')
    .select('*')
    .match({ ...Object.fromEntries(links), status: 'live', visibility: 'public' })
    .not('created_by', 'in', quoteFilterList(busyHosts))
    .or(`last_heartbeat_at.gt.${freshSince},and(last_heartbeat_at.is.null,started_at.gt.${graceSince})`);
  return (cityKeys.length > 0 ? query.in('city_key', cityKeys) : query)
    .order('started_at', { ascending: false })
    .limit(limit);
}

/** A host has one broadcast at a time, so this leaves out all but their newest. */
export async function fetchActiveLiveSessions({
  limit = 20,
  ...scope
}: ActiveLiveSessionsQuery = {}): Promise<SessionList> {
  const client = getSupabaseSafe();
  if (!client) return createBackendSuccess({ sessions: [] }, 'disabled');
  // Refuse invalid ids. Ignoring them would return unrelated sessions.
  if ([scope.eventId, scope.placeId, scope.matchId].some((id) => id !== undefined && !isUuid(id)))
    return fail.invalid('live_session_scope_invalid', { ...FALLBACK, recoverable: false });

  const request = new AbortController();
  const cancelWatchdog = startLoadingWatchdog(() => request.abort());
  const { data, error } = await readNewestOfMany(
    limit,
    (busyHosts) => selectActiveSessions(client, scope, limit, busyHosts).abortSignal(request.signal),
    ({ created_by }) => created_by,
    1,
  );
  cancelWatchdog();

  if (request.signal.aborted) return fail.withCode('NETWORK_ERROR', 'live_sessions_read_timeout', FALLBACK);
  if (error) return fail.fromDatabase(error, FALLBACK);
  return createBackendSuccess({
    sessions: uniqueBy(
      data.map(mapLiveSessionRow).filter((session) => isBroadcasting(session)),
      ({ createdBy }) => createdBy,
    ),
  });
}

export async function fetchLiveSessionById(
  id: string,
): Promise<BackendResult<{ session: PulseLiveSession | null }>> {
  const client = getSupabaseSafe();
  if (!client || !isUuid(id) || !isGoLiveAvailable())
    return createBackendSuccess({ session: null }, 'disabled');

  const { data, error } = await client.from('pulse_live_sessions').select('*').eq('id', id).maybeSingle();
  if (error)
    return fail.fromDatabase(error, {
      ...FALLBACK,
      userMessage: 'outcomes.pulseCouldNotLoadThisLiveSession',
    });
  return createBackendSuccess({ session: data && mapLiveSessionRow(data) });
}

export async function fetchMyLiveSessions(limit = 50): Promise<SessionList> {
  if (!isGoLiveAvailable()) return createBackendSuccess({ sessions: [] }, 'disabled');
  const read = await beginMemberRead({ feature: 'pulse_live', action: 'readMine' });
  if (!read.ok) return read;

  const { client, userId, account } = read.data;
  const { data, error } = await client
    .from('pulse_live_sessions')
    .select('*')
    .eq('created_by', userId)
    .order('created_at', { ascending: false })
    .limit(limit);
  if (!account.isCurrent()) return fail.accountChanged();
  return error
    ? fail.fromDatabase(error, FALLBACK)
    : createBackendSuccess({ sessions: data.map(mapLiveSessionRow) });
}

export async function fetchUserActiveLiveSession(): Promise<
  BackendResult<{ active: UserActiveLiveSession | null }>
> {
  const mine = await fetchMyLiveSessions(10);
  if (!mine.ok) return mine;
  return createBackendSuccess(
    { active: resolveUserActiveLiveSession(mine.data.sessions) },
    mine.sourceStatus,
  );
}

/** The host can see the session's clip at once, while the server is still processing it. */
export async function fetchLatestLiveSessionClip(
  sessionId: string,
): Promise<BackendResult<{ clip: LiveClipPreview | null }>> {
  const client = getSupabaseSafe();
  if (!client || !isUuid(sessionId) || !isGoLiveAvailable())
    return createBackendSuccess({ clip: null }, 'disabled');

  const { data, error } = await client
    .from('pulse_clips')
    .select('id, media_url, thumbnail_url, metadata')
    .eq('live_session_id', sessionId)
    .in('status', ['active', 'under_review'])
    .order('created_at', { ascending: false })
    .limit(1)
    .maybeSingle();
  if (error)
    return fail.fromDatabase(error, { ...FALLBACK, userMessage: 'outcomes.pulseCouldNotLoadTheLiveClip' });
  return createBackendSuccess({ clip: data && mapClipPreviewRow(data) });
}
