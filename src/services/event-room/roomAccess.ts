import { type BackendClient, getSupabaseSafe } from '@/core/backend/client';
import { logFeatureEvent } from '@/core/telemetry/featureLog';
import { clipText } from '@/core/text/trim';
import { isUuid } from '@/core/text/uuid';

/** "unavailable" means that access couldn't be checked, not that it was refused. */
export type EventRoomAccess = 'allowed' | 'host_pending' | 'denied' | 'unavailable';

type Details = { code?: string; status?: number; message?: string };

async function holdsSessionOf(client: BackendClient, viewerId: string | null): Promise<boolean> {
  const { data, error } = await client.auth.getSession();
  return !error && (data.session?.user.id ?? null) === viewerId;
}

export async function checkEventRoomAccess(
  eventId: string,
  viewerId: string | null,
): Promise<EventRoomAccess> {
  function unavailable(reason: string, { code, status, message }: Details = {}): EventRoomAccess {
    logFeatureEvent({
      feature: 'event_room_access',
      event: 'unavailable',
      level: 'warn',
      data: { reason, eventId, code, status, message: message && clipText(message, 160) },
    });
    return 'unavailable';
  }

  if (!isUuid(eventId) || (viewerId !== null && !isUuid(viewerId))) return unavailable('invalid_event_id');
  const client = getSupabaseSafe();
  if (!client) return unavailable('no_client');

  try {
    if (!(await holdsSessionOf(client, viewerId))) return unavailable('session_mismatch');
    const { data, error, status } = await client.rpc('can_access_event', { p_event_id: eventId });
    if (!(await holdsSessionOf(client, viewerId))) return unavailable('session_mismatch');
    if (error) return unavailable('rpc_error', { code: error.code, message: error.message, status });
    if (typeof data !== 'boolean') return unavailable('rpc_unexpected_result', { status });
    if (data) return 'allowed';
    if (!viewerId) return 'denied';

    const own = await client
      .from('watch_events')
      .select('id')
      .match({ id: eventId, created_by: viewerId })
      .maybeSingle();
    if (!(await holdsSessionOf(client, viewerId))) return 'unavailable';
    return own.data ? 'host_pending' : 'denied';
  } catch (error) {
    return unavailable('exception', { message: String(error) });
  }
}
