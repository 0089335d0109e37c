import { createFailures } from '@/core/backend/failures';
import { beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { isUuid } from '@/core/text/uuid';
import { isGoLiveAvailable, mapLiveSessionRow, type PulseLiveSession } from '@/domain/live/liveSession';

import { createPulseActivityForLiveSession } from './liveActivity';
import { readOwnSession } from './liveSessionOwner';

const LABEL = { feature: 'pulse_live', action: 'attach_clip' };
const FINAL = { sourceStatus: 'fallback', recoverable: false } as const;
const fail = createFailures(LABEL, 'write');

export async function attachClipToLiveSession(
  sessionId: string,
  clipId: string,
): Promise<BackendResult<{ session: PulseLiveSession }>> {
  if (!isGoLiveAvailable())
    return fail.withCode('FEATURE_UNAVAILABLE', 'go_live_unavailable', { recoverable: false });
  if (!isUuid(sessionId) || !isUuid(clipId)) return fail.invalid('live_session_attach_invalid_ids', FINAL);
  const write = await beginWrite(LABEL);
  if (!write.ok) return write;

  const { client, userId } = write.data;
  const read = await readOwnSession(sessionId, userId, 'outcomes.liveClipOwnOnly');
  if (!read.ok) return read;
  if (read.data.session.status !== 'live') {
    return fail.invalid('live_session_not_active', {
      ...FINAL,
      userMessage: 'outcomes.liveAlreadyEnded',
    });
  }

  const { data, error } = await client.rpc('attach_clip_to_live_session', {
    p_session_id: sessionId,
    p_clip_id: clipId,
  });
  if (error) {
    const isRefused = /not_owned|not_found/.test(error.message);
    return fail.fromDatabase(error, {
      unreachable: 'live_session_attach_failed',
      sourceStatus: 'fallback',
      userMessage: isRefused ? 'outcomes.liveClipNotAttached' : undefined,
    });
  }

  const session = mapLiveSessionRow(data);
  void createPulseActivityForLiveSession({ session, activityType: 'live_clip_added', clipId });
  return createBackendSuccess({ session });
}
