import type { TranslationKey } from '@i18n/translationKey';

import { createFailures } from '@/core/backend/failures';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import type { PulseLiveSession } from '@/domain/live/liveSession';

import { fetchLiveSessionById } from './liveSessionReads';

const FINAL = { sourceStatus: 'fallback', recoverable: false } as const;
const fail = createFailures({ feature: 'pulse_live', action: 'read_own' });

export async function readOwnSession(
  id: string,
  userId: string,
  refusal: TranslationKey,
): Promise<BackendResult<{ session: PulseLiveSession }>> {
  const read = await fetchLiveSessionById(id);
  if (!read.ok) return read;

  const { session } = read.data;
  if (!session)
    return fail.notFound('live_session_not_found', {
      ...FINAL,
      userMessage: 'outcomes.pulseLiveSessionNotFound',
    });
  return session.createdBy === userId
    ? createBackendSuccess({ session })
    : fail.withCode('RLS_DENIED', 'live_session_not_owned', { ...FINAL, userMessage: refusal });
}
