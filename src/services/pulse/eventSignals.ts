import { getSupabaseSafe } from '@/core/backend/client';
import { isUniqueViolation } from '@/core/backend/databaseErrors';
import { type BackendSuccess, createBackendSuccess } from '@/core/backend/result';
import { isBackendWritesEnabled } from '@/core/backend/writeSwitch';
import { resolveAuthSessionUserIdFromStore } from '@/core/session/account';
import { isUuid } from '@/core/text/uuid';

/** An event counts at most one view and one share for each member. */
export async function recordPulseEventSignal({
  eventId,
  signal,
}: {
  eventId: string;
  signal: 'view' | 'share';
}): Promise<BackendSuccess<{ recorded: boolean }>> {
  const client = getSupabaseSafe();
  if (!client || !isBackendWritesEnabled() || !isUuid(eventId))
    return createBackendSuccess({ recorded: false }, 'disabled');

  const userId = resolveAuthSessionUserIdFromStore();
  if (!userId) return createBackendSuccess({ recorded: false }, 'fallback');

  const { data, error } = await client
    .from('pulse_activity')
    .insert({ event_id: eventId, actor_user_id: userId, activity_type: signal, metadata: { source: 'app' } })
    .select('id');
  return createBackendSuccess(
    { recorded: Boolean(data?.length) },
    !error || isUniqueViolation(error) ? 'backend' : 'fallback',
  );
}
