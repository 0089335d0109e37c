import { neverThrowing } from '@/core/backend/neverThrowing';
import { beginWrite } from '@/core/backend/operation';
import { type BackendResult, createBackendSuccess } from '@/core/backend/result';
import { logDmMarkRead } from '@/core/telemetry/dmLog';
import { readWatermarkMicros } from '@/domain/messages/readWatermark';

/** The backend never moves `last_read_at` back to an earlier time. */
export const markConversationRead = neverThrowing(
  { feature: 'dm', message: 'dm_mark_read_failed' },
  async (conversationId: string, readThroughAt: string): Promise<BackendResult<{ updated: boolean }>> => {
    const write = await beginWrite({ feature: 'dm', action: 'markRead', kind: 'dm' });
    if (!write.ok) return write;

    const { client, userId, account, fail } = write.data;
    const wanted = readWatermarkMicros(readThroughAt);
    if (wanted === null) return fail.invalid('dm_mark_read_invalid_cutoff', { recoverable: false });

    const { data, error } = await client
      .from('dm_conversation_participants')
      .update({ last_read_at: readThroughAt })
      .match({ conversation_id: conversationId, user_id: userId })
      .select('last_read_at')
      .maybeSingle();
    if (!account.isCurrent()) return fail.accountChanged('dm_mark_read_session_changed');
    if (error) return fail.fromDatabase(error);
    if (!data) return fail.notFound('conversation_not_found', { recoverable: false });
    logDmMarkRead();
    return createBackendSuccess({ updated: readWatermarkMicros(data.last_read_at) === wanted });
  },
);
