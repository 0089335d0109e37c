import { beginRead } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';

/** A listing that was merged into another stands for that one; any other id stands for itself. */
export async function resolveCanonicalWatchEventId(
  eventId: string,
): Promise<BackendResult<{ canonicalId: string }>> {
  const read = beginRead({ feature: 'events', action: 'resolveCanonicalId' });
  if (!read.ok) return read;

  const { client, fail } = read.data;
  const { data, error } = await client
    .from('watch_events')
    .select('duplicate_of_event_id')
    .eq('id', eventId)
    .maybeSingle();
  if (error) return fail.fromDatabase(error, { sourceStatus: 'fallback' });
  return createBackendSuccess({ canonicalId: data?.duplicate_of_event_id ?? eventId });
}
