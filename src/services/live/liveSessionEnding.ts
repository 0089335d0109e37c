import { createFailures } from '@/core/backend/failures';
import { beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import { isGoLiveAvailable, mapLiveSessionRow, type PulseLiveSession } from '@/domain/live/liveSession';
import { invalidatePromotableContent } from '@/services/create/promotableContent';

import { createPulseActivityForLiveSession } from './liveActivity';
import { readOwnSession } from './liveSessionOwner';

const LABEL = { feature: 'pulse_live', action: 'end_session' };
const FINAL = { sourceStatus: 'fallback', recoverable: false } as const;
const fail = createFailures(LABEL, 'write');

/**
 * Also succeeds if the session has already ended. If two devices end it at the same time, only the first announces
 * the end.
 */
export async function endPulseLiveSession(id: string): Promise<BackendResult<{ session: PulseLiveSession }>> {
  if (!isGoLiveAvailable())
    return fail.withCode('FEATURE_UNAVAILABLE', 'go_live_unavailable', { recoverable: false });
  if (!isUuid(id)) return fail.invalid('live_session_id_invalid', FINAL);
  const write = await beginWrite(LABEL);
  if (!write.ok) return write;

  const { client, userId } = write.data;
  const { data, error } = await client
    .from('pulse_live_sessions')
    .update({ status: 'ended' })
    .match({ id, created_by: userId, status: 'live' })
    .select('*')
    .maybeSingle();
  if (error) return fail.fromDatabase(error, { sourceStatus: 'fallback' });
  invalidatePromotableContent();
  if (!data) {
    const read = await readOwnSession(id, userId, 'outcomes.pulseYouCanOnlyEndYourOwn');
    return read.ok && read.data.session.status === 'live'
      ? fail.withCode('SUPABASE_ERROR', 'live_session_end_unconfirmed', { sourceStatus: 'fallback' })
      : read;
  }

  const session = mapLiveSessionRow(data);
  void createPulseActivityForLiveSession({ session, activityType: 'live_ended' });
  return createBackendSuccess({ session });
}
